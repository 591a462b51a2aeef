/** A record that changes wholly or not at all: when a change fails in any way, nothing has happened. */
export class WholeRecord<T> {
  constructor(public value: T) {}

  /** @param changed may add to a record that did change */
  change<R>(act: (value: T) => R, changed?: (value: T, result: R) => void): R {
    const before = JSON.stringify(this.value);
    try {
      const result = act(this.value);
      if (JSON.stringify(this.value) !== before) {
        changed?.(this.value, result);
        this.write();
      }
      return result;
    } catch (error) {
      this.value = JSON.parse(before);
      throw error;
    }
  }

  /** Keeps a change beyond this process; what can't be kept hasn't happened. */
  protected write(): void {}
}
