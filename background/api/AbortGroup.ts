/** Running requests of one kind, which end together. */
export class AbortGroup {
  private readonly controllers = new Set<AbortController>()

  async run<Result>(request: (signal: AbortSignal) => Promise<Result>): Promise<Result> {
    const controller = new AbortController()
    this.controllers.add(controller)
    try {
      return await request(controller.signal)
    } finally {
      this.controllers.delete(controller)
    }
  }

  /** The requests reject with the client's cancellation. */
  abort(): void {
    for (const controller of this.controllers) controller.abort()
  }
}
