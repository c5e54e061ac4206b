import { BaseModel } from '../../core/base';
import { coerceRecord } from '../../core/coerce';
import type { KV } from '../../core/kv';

/** One mail. */
export interface Msg {
  id: number;
  /** Id of the template; 0 for a mail with its own text. */
  mid: number;
  title?: string;
  content?: string;
  /** Values for the template. */
  rc?: string[] | null;
  /** Time at which the mail was sent, in milliseconds. */
  st: number;
  /** Whether the mail was read, whether its attachments were claimed, and the attachments. */
  o: number;
  get: number;
  r?: KV[] | null;
}

export interface MailInfo {
  m: Msg[];
  /** Whether there are unread mails, and attachments to claim. */
  r: number | boolean;
  g: number | boolean;
  /** How many mails the server has. */
  t: number;
}

type News = Partial<MailInfo>;
/** Empty lists may be missing or `null`. */
type Listed<T> = T[] | null | undefined;

const isGiven = (value: unknown): boolean => value !== undefined && value !== null;

export class MailModel extends BaseModel {
  mailInfo?: MailInfo;

  /** Stores the first page, or adds the mails of a later one. */
  initMailModel(body: News): void {
    const { m: page } = coerceRecord({ m: [] as Msg[] }, body, 'mail');
    if (!this.mailInfo) this.mailInfo = { r: 0, g: 0, t: page.length, ...body, m: page };
    else {
      const { m: known, t } = this.mailInfo;
      const fresh = page.filter(({ id }) => !this.mail(id));
      known.push(...fresh);
      // If a page brings nothing new, the next request would not either.
      this.mailInfo.t = fresh.length ? (body.t ?? t) : known.length;
      this.changeData(body);
    }
  }

  /** Whether there are unread mails, and attachments to claim. */
  get r(): boolean {
    return Boolean(this.mailInfo?.r);
  }

  get g(): boolean {
    return Boolean(this.mailInfo?.g);
  }

  getMailData(): Msg[] {
    return this.mailInfo?.m ?? [];
  }

  mail(id: number): Msg | undefined {
    return this.getMailData().find(mail => mail.id === id);
  }

  /** Whether the server has more mails than were loaded. */
  get hasMore(): boolean {
    return this.getMailData().length < (this.mailInfo?.t ?? 0);
  }

  setMRead(ids?: Listed<number>): void {
    for (const id of ids ?? []) Object.assign(this.mail(id) ?? {}, { o: 1 });
  }

  /** Marks the attachments of mails as claimed. */
  setM(ids?: Listed<number>): void {
    for (const id of ids ?? []) Object.assign(this.mail(id) ?? {}, { o: 1, get: 1 });
  }

  delMail(ids?: Listed<number>): void {
    if (!this.mailInfo || !ids) return;
    const { m } = this.mailInfo;
    this.mailInfo.m = m.filter(({ id }) => !ids.includes(id));
    this.mailInfo.t -= m.length - this.mailInfo.m.length;
  }

  addMail(mails?: Listed<Msg>): void {
    if (!this.mailInfo || !mails) return;
    const fresh = mails.filter(({ id }) => !this.mail(id));
    this.mailInfo.m = [...this.mailInfo.m, ...fresh].sort((a, b) => b.st - a.st);
    this.mailInfo.t += fresh.length;
  }

  /** Updates whether there are unread mails, and attachments to claim. */
  changeData({ r, g }: News): void {
    if (!this.mailInfo) return;
    if (isGiven(r)) this.mailInfo.r = r!;
    if (isGiven(g)) this.mailInfo.g = g!;
  }

  mailRed(): boolean {
    return this.r;
  }
}
