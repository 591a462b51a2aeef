/** Brings another record into the change that is under way, and gives what it holds. */
export type Open = <T>(record: WholeRecord<T>) => T;

/** A record that changes wholly or not at all: when a change fails in any way, nothing has happened. */
export class WholeRecord<T> {
  constructor(public value: T) {}

  /**
   * @param act may open other records, which then change together with this one
   * @param changed may add to the record when anything did change
   */
  change<R>(act: (value: T, open: Open) => R, changed?: (value: T, result: R) => void): R {
    const before = new Map<WholeRecord<any>, string>();
    const open: Open = (record) => {
      if (!before.has(record)) before.set(record, JSON.stringify(record.value));
      return record.value;
    };
    try {
      const result = act(open(this), open);
      const texts = new Map<WholeRecord<any>, string>();
      for (const [record, text] of before) {
        const now = JSON.stringify(record.value);
        if (now !== text) texts.set(record, now);
      }
      if (texts.size > 0) {
        if (changed) {
          changed(this.value, result);
          texts.set(this, JSON.stringify(this.value));
        }
        this.write(texts);
      }
      return result;
    } catch (error) {
      for (const [record, text] of before) record.value = JSON.parse(text);
      throw error;
    }
  }

  /** Keeps what has changed beyond this process, as text; what can't be kept hasn't happened. */
  protected write(_texts: Map<WholeRecord<any>, string>): void {}
}
