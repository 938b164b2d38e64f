import { Semaphore } from '@shared/helpers/Semaphore'

/** Lets so many tasks of a site run at a time. Other sites don't wait for them. */
export class SiteTurns {
  private readonly sites = new Map<string, { turns: Semaphore; tasks: number }>()

  constructor(private readonly permits: number) {}

  /** The site's next task would have to wait. */
  areTaken(origin: string): boolean {
    return this.sites.get(origin)?.turns.isLocked() ?? false
  }

  async run<Result>(origin: string, task: () => Promise<Result>): Promise<Result> {
    const site = this.sites.get(origin) ?? { turns: new Semaphore(this.permits), tasks: 0 }
    this.sites.set(origin, site)
    site.tasks += 1
    try {
      return await site.turns.runExclusive(task)
    } finally {
      site.tasks -= 1
      if (site.tasks === 0) this.sites.delete(origin)
    }
  }
}
