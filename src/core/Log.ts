/** Names of fields whose values must never reach the console, such as credentials. */
const SECRET = /^(uid|pwd|password|token|tokenid|key|acc|sign)$/i;

function redact(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(redact);
  if (value === null || typeof value !== 'object') return value;
  return Object.fromEntries(Object.entries(value).map(([key, v]) => [key, SECRET.test(key) ? '***' : redact(v)]));
}

export class Log {
  static tracing = import.meta.env?.DEV ?? false;

  static trace(...values: unknown[]): void {
    if (Log.tracing) console.debug(...values.map(redact));
  }
}
