/** Lets a limited number of tasks run at a time, by default one; the others wait in the order they came. */
export class Semaphore {
  private free: number
  private readonly waiting: (() => void)[] = []

  constructor(permits = 1) {
    this.free = permits
  }

  isLocked(): boolean {
    return this.free === 0
  }

  async runExclusive<Result>(task: () => Result | Promise<Result>): Promise<Result> {
    const release = await this.acquire()
    try {
      return await task()
    } finally {
      release()
    }
  }

  /** For a permit that outlives one function. Whoever takes it must call the returned release. */
  async acquire(): Promise<() => void> {
    if (this.free > 0) this.free -= 1
    else await new Promise<void>((resolve) => this.waiting.push(resolve))
    let isHeld = true
    return () => {
      if (isHeld) this.release()
      isHeld = false
    }
  }

  async waitForUnlock(): Promise<void> {
    await this.runExclusive(() => undefined)
  }

  private release(): void {
    const next = this.waiting.shift()
    if (next) next()
    else this.free += 1
  }
}
