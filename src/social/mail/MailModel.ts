import { BaseModel } from '../../core/base';
import { coerceRecord } from '../../core/coerce';
import type { KV } from '../../core/kv';

/** One mail. */
export interface Msg {
  id: number;
  /** Template; 0 has words of its own. */
  mid: number;
  title?: string;
  content?: string;
  /** What fills the template. */
  rc?: string[] | null;
  /** Sent at, in milliseconds. */
  st: number;
  /** Read; attachments taken. */
  o: number;
  get: number;
  r?: KV[] | null;
}

export interface MailInfo {
  m: Msg[];
  /** There are unread mails; there are attachments to take. */
  r: number | boolean;
  g: number | boolean;
  /** How many mails the server holds. */
  t: number;
}

type News = Partial<MailInfo>;
/** Lists that are empty may be missing, or nothing. */
type Listed<T> = T[] | null | undefined;

const isGiven = (value: unknown): boolean => value !== undefined && value !== null;

export class MailModel extends BaseModel {
  mailInfo?: MailInfo;

  /** The first page brings the record, each further one more mails. */
  initMailModel(body: News): void {
    const { m: page } = coerceRecord({ m: [] as Msg[] }, body, 'mail');
    if (!this.mailInfo) this.mailInfo = { r: 0, g: 0, t: page.length, ...body, m: page };
    else {
      const known = new Set(this.mailInfo.m.map(({ id }) => id));
      this.mailInfo.m.push(...page.filter(({ id }) => !known.has(id)));
      this.mailInfo.t = body.t ?? this.mailInfo.t;
      this.changeData(body);
    }
  }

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

  /** Whether the server holds more than was loaded. */
  get hasMore(): boolean {
    return this.getMailData().length < (this.mailInfo?.t ?? 0);
  }

  setMRead(ids?: Listed<number>): void {
    for (const id of ids ?? []) Object.assign(this.mail(id) ?? {}, { o: 1 });
  }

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

  changeData({ r, g }: News): void {
    if (!this.mailInfo) return;
    if (isGiven(r)) this.mailInfo.r = r!;
    if (isGiven(g)) this.mailInfo.g = g!;
  }

  mailRed(): boolean {
    return this.r;
  }
}
