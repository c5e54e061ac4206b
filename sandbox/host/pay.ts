import './pay.css';

/** How long after the payment a slow bank confirms it. */
const LATE_MS = 10_000;

/**
 * Opens the mock channel's payment page, with a button for each way in which a payment can succeed or fail. Returns
 * what the channel reports to the client. The account server also hears of payments, and has the product delivered.
 */
export async function openPayment(accountServer: string, order: string, name: string, price: string): Promise<boolean> {
  let paid = false;
  const confirm = (late = 0) => {
    paid = true;
    const body = new URLSearchParams({ order, late: String(late) });
    void fetch(`${accountServer}/paid`, { method: 'POST', body }).catch(console.error);
  };
  const choices: Record<string, () => void> = {
    支付: () => confirm(),
    '支付，银行十秒后确认': () => confirm(LATE_MS),
    '支付，渠道重复通知': () => {
      confirm();
      confirm();
    },
    取消: () => {},
  };

  await choose(name, price, choices);
  return paid;
}

/** Shows a dialog of the channel above the game, with a button for each choice. */
export function choose(title: string, words: string, choices: Record<string, () => void>): Promise<void> {
  const page = document.createElement('dialog');
  page.id = 'pay';
  const emphasis = document.createElement('strong');
  emphasis.textContent = words;
  page.append(title, emphasis);
  for (const [name, action] of Object.entries(choices)) {
    const button = document.createElement('button');
    button.textContent = name;
    button.onclick = () => {
      action();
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
