import { web3Errors } from '@bridge/web3Errors'
import { hiddenRequestsAtom } from '@background/states/atoms'
import type { ServicePromise } from '@background/services/promise/ServicePromise'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { Semaphore } from '@shared/helpers/Semaphore'
import { wait } from '@shared/helpers/timingHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { SignedTx } from '@shared/types/signedTx'
import { PaymentInDoubt } from '../../dappSide/peerErrors'
import { dappPagePauses, SiteIsHidden } from './dappPageOpener'
import { RefusedSites } from './RefusedSites'
import { SiteLimit } from './SiteLimit'

type Waiting = {
  resolve: (answer: unknown) => void
  reject: (error: unknown) => void
  /** Signed bytes may be out: from then on only the payment's own outcome counts. */
  isPaying: boolean
  /** Why the request would have ended meanwhile. */
  refusal?: { error: unknown }
}

type Question = {
  origin: string
  signal?: AbortSignal
  checkIsSeen?: () => boolean
  /** The page settles the callback of this id. */
  openPage: (id: number) => Promise<void>
  /** Nobody waits any more for what the page may still ask. */
  closePage: () => void
}

/** What sites ask the user, one after another. */
export class SiteRequests {
  private readonly turns = new Semaphore()
  private readonly waiting = new Map<number, Waiting>()
  /** Requests that were paid, or may have been. */
  private readonly paid = new Set<number>()
  private readonly limit = new SiteLimit()
  private readonly asked = new Set<{ origin: string; end: AbortController }>()
  readonly refusedSites = new RefusedSites()

  constructor(private readonly callbacks: Pick<ServicePromise, 'createCallback' | 'rejectCallback'>) {}

  async ask(question: Question): Promise<unknown> {
    question.signal?.throwIfAborted()
    if (this.refusedSites.checkIsSilenced(question.origin)) throw web3Errors.provider.unauthorized()
    return this.limit.run(question.origin, () => this.askUntilRefused(question))
  }

  private async askUntilRefused(question: Question): Promise<unknown> {
    const { origin, signal } = question
    const end = new AbortController()
    const leave = () => end.abort(signal?.reason)
    const asked = { origin, end }
    this.asked.add(asked)
    signal?.addEventListener('abort', leave)
    try {
      return await this.askOnceSeen({ ...question, signal: end.signal })
    } finally {
      this.asked.delete(asked)
      signal?.removeEventListener('abort', leave)
    }
  }

  /** The user has disconnected the site: it asks nothing more. */
  refuseSite(site: string): void {
    for (const { origin, end } of this.asked) {
      if (origin === site) end.abort(web3Errors.provider.unauthorized())
    }
  }

  /** Meanwhile, other sites have their turns. */
  private async askOnceSeen(question: Question): Promise<unknown> {
    await this.waitUntilSeen(question)
    try {
      return await this.takeTurn(question)
    } catch (error) {
      if (error instanceof SiteIsHidden) return this.askOnceSeen(question)
      throw error
    }
  }

  private async waitUntilSeen({ origin, signal, checkIsSeen = () => true }: Question): Promise<void> {
    if (checkIsSeen()) return
    await hiddenRequestsAtom.set(({ sites }) => ({ sites: [...sites, origin] }))
    try {
      while (!checkIsSeen()) {
        signal?.throwIfAborted()
        await wait(dappPagePauses.betweenLooks)
      }
    } finally {
      await hiddenRequestsAtom.set(({ sites }) => ({ sites: sites.toSpliced(sites.indexOf(origin), 1) }))
    }
  }

  /** Who leaves the queue has an answer at once. */
  private takeTurn(question: Question): Promise<unknown> {
    const { signal } = question
    return new Promise((resolve, reject) => {
      const leave = () => reject(signal?.reason)
      signal?.addEventListener('abort', leave)
      const turn = this.turns.runExclusive(() => {
        signal?.removeEventListener('abort', leave)
        signal?.throwIfAborted()
        return this.waitForUser(question)
      })
      turn.then(resolve, reject)
    })
  }

  private waitForUser({ origin, signal, openPage, closePage }: Question): Promise<unknown> {
    const { callbacks, refusedSites } = this
    return new Promise((resolve, reject) => {
      const end = () => {
        this.waiting.delete(id)
        callbacks.rejectCallback({ id })
        signal?.removeEventListener('abort', leave)
      }
      const waiting: Waiting = {
        isPaying: false,
        resolve: (answer) => {
          refusedSites.noteApproval(origin)
          resolve(answer)
          end()
        },
        reject: (error) => {
          if (waiting.isPaying) waiting.refusal ??= { error }
          else {
            reject(error)
            end()
          }
        },
      }
      const leave = () => {
        if (!waiting.isPaying) closePage()
        waiting.reject(signal?.reason)
      }
      const refuse = (error: unknown) => {
        if (this.waiting.has(id)) refusedSites.noteRefusal(origin)
        waiting.reject(error)
      }
      const id = callbacks.createCallback({ resolve: waiting.resolve, reject: refuse })
      this.waiting.set(id, waiting)
      signal?.addEventListener('abort', leave)
      openPage(id).catch((error: unknown) => {
        if (!(error instanceof SiteIsHidden)) {
          const title = 'The page for a request of a site could not be opened'
          defaultLogger.app.error.log(title, errorHelpers.toPlainErrorObject(error))
        }
        waiting.reject(error)
      })
    })
  }

  /** False once nobody waits for an answer. */
  checkIsAsking(id: number): boolean {
    return this.waiting.has(id)
  }

  /** False while the request's payment is on its way: a page that is brought back would pay once more. */
  checkIsWaiting(id: number): boolean {
    const waiting = this.waiting.get(id)
    return waiting !== undefined && !waiting.isPaying && !waiting.refusal
  }

  checkIsPaid(id: number): boolean {
    return this.paid.has(id) || Boolean(this.waiting.get(id)?.isPaying)
  }

  /** The site hears what was paid, also when the page closes meanwhile. Else it would ask for the same again. */
  async pay<Paid extends { signedTx: SignedTx } | undefined>({
    id,
    pay,
  }: {
    id: number
    pay: () => Promise<Paid>
  }): Promise<Paid> {
    const waiting = this.waiting.get(id)
    if (!waiting) return pay()
    waiting.isPaying = true
    try {
      const paid = await pay()
      if (paid) {
        this.paid.add(id)
        waiting.resolve(paid.signedTx)
      }
      return paid
    } catch (error) {
      // Told that the user refused, the site would ask for the same again.
      if (error instanceof PaymentInDoubt) {
        this.paid.add(id)
        waiting.refusal = { error }
      }
      throw error
    } finally {
      // Nothing went out: the user may try again, unless nobody waits any more.
      waiting.isPaying = false
      if (waiting.refusal) waiting.reject(waiting.refusal.error)
    }
  }
}
