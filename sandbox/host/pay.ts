import './pay.css';

/** How long a payment hangs before the bank confirms it: whether the player waits for that or not. */
const LATE_MS = 10_000;

/**
 * The stand-in channel's payment page. What can go right and wrong there has a button each; the game hears of none of it but
 * by the goods.
 */
export function openPayment(accountServer: string, order: string, { orderName, money, scur }: Record<string, unknown>) {
  const confirm = (late = 0) => {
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

  const page = document.createElement('dialog');
  page.id = 'pay';
  const price = document.createElement('strong');
  price.textContent = `${money} ${scur}`;
  page.append(String(orderName), price);
  for (const [name, pay] of Object.entries(ways)) {
    const button = document.createElement('button');
    button.textContent = name;
    button.onclick = () => {
      page.close();
      pay();
    };
    page.append(button);
  }
  page.onclose = () => page.remove();
  document.body.append(page);
  page.showModal();
}
