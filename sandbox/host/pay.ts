import './pay.css';

/** How long a payment hangs before the bank confirms it: whether the player waits for that or not. */
const LATE_MS = 10_000;

/**
 * The stand-in channel's payment page. What can go right and wrong there has a button each. The goods come by the game's own
 * server; the answer, whether the player has paid, is only the channel's word.
 */
export async function openPayment(accountServer: string, order: string, name: string, price: string): Promise<boolean> {
  let paid = false;
  const confirm = (late = 0) => {
    paid = true;
    const body = new URLSearchParams({ order, late: String(late) });
    void fetch(`${accountServer}/paid`, { method: 'POST', body }).catch(console.error);
  };
  const ways: Record<string, () => void> = {
    支付: () => confirm(),
    '支付，银行十秒后确认': () => confirm(LATE_MS),
    '支付，渠道重复通知': () => {
      confirm();
      confirm();
    },
    取消: () => {},
  };

  await choose(name, price, ways);
  return paid;
}

/** Something that the channel says over the game, and what the player may do then. */
export function choose(title: string, words: string, ways: Record<string, () => void>): Promise<void> {
  const page = document.createElement('dialog');
  page.id = 'pay';
  const stress = document.createElement('strong');
  stress.textContent = words;
  page.append(title, stress);
  for (const [name, act] of Object.entries(ways)) {
    const button = document.createElement('button');
    button.textContent = name;
    button.onclick = () => {
      act();
      page.close();
    };
    page.append(button);
  }
  document.body.append(page);
  page.showModal();
  return new Promise(resolve => {
    page.onclose = () => {
      page.remove();
      resolve();
    };
  });
}
