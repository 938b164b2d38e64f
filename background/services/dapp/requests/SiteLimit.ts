import { web3Errors } from '@bridge/web3Errors'

/** So many requests of one site may wait for the user: it must not keep the others from the wallet. */
const maxPerSite = 4

export class SiteLimit {
  private readonly counts = new Map<string, number>()

  async run<Result>(origin: string, work: () => Promise<Result>): Promise<Result> {
    const count = this.counts.get(origin) ?? 0
    if (count >= maxPerSite) throw web3Errors.rpc.resourceUnavailable('Too many requests wait for the user')
    this.counts.set(origin, count + 1)
    try {
      return await work()
    } finally {
      const left = (this.counts.get(origin) ?? 1) - 1
      if (left > 0) this.counts.set(origin, left)
      else this.counts.delete(origin)
    }
  }
}
