import type { BackgroundApi } from '@background/api/BackgroundApi'
import { ESwapFetchCancelCause } from '@shared/enums/swap'
import { getErrorText } from '@shared/errors/getErrorText'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import { checkIsOutdated, LatestRequest } from '../LatestRequest'
import { fetchQuotes } from './fetchQuotes'
import type { SwapQuoteQuery } from './fetchQuotes'

export type QuoteRequest = SwapQuoteQuery & {
  /** Who asks: a newer request of a form ends its older one, and never that of another form. */
  form?: string
}

const { SwapQuoteEvent } = EAppEventBusNames

/** Stands in the list when nobody offers anything. */
const createPlaceholder = ({ fromToken, toToken }: QuoteRequest): SwapQuoteResult => ({
  info: { provider: '', providerName: '' },
  fromTokenInfo: fromToken,
  toTokenInfo: toToken,
})

export class QuoteRequests {
  private readonly byForm = new Map<string, LatestRequest>()

  constructor(private readonly backgroundApi: BackgroundApi) {}

  /** Rejects when nobody could be asked, or a newer request has taken its place. */
  async ask({ form, ...query }: QuoteRequest): Promise<SwapQuoteResult[]> {
    const { backgroundApi } = this
    const request = (signal?: AbortSignal) => fetchQuotes({ ...query, backgroundApi, signal })
    const quotes = await (form === undefined ? request() : this.getRequests(form).run(request))
    return quotes.length > 0 ? quotes : [createPlaceholder(query)]
  }

  /** Tells the forms. The end always comes: until then, the one that asked takes no other request. */
  async stream({ eventId, ...query }: QuoteRequest & { eventId: string }): Promise<void> {
    const tell = (quotes: SwapQuoteResult[]) => {
      appEventBus.emit(SwapQuoteEvent, { eventId, type: 'count', count: quotes.length })
      const ofRequest = quotes.map((quote) => ({ ...quote, eventId }))
      appEventBus.emit(SwapQuoteEvent, { eventId, type: 'quotes', quotes: ofRequest })
    }
    let errorMessage: string | undefined
    try {
      tell(await this.ask(query))
    } catch (error) {
      if (!checkIsOutdated(error)) {
        errorMessage = getErrorText(error)
        tell([createPlaceholder(query)])
      }
    }
    appEventBus.emit(SwapQuoteEvent, { eventId, type: 'end', errorMessage })
  }

  abort(form: string): void {
    this.byForm.get(form)?.abort()
  }

  private getRequests(form: string): LatestRequest {
    const known = this.byForm.get(form)
    if (known) return known
    const { SWAP_QUOTE_CANCEL: cause } = ESwapFetchCancelCause
    const requests = new LatestRequest({ message: 'swap fetch quote cancel', cause })
    this.byForm.set(form, requests)
    return requests
  }
}
