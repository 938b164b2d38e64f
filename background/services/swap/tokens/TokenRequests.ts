/*
 * Loads swap tokens so that a newer request takes the place of an older one of its kind. The list
 * has one slot and the details have one for each direction, so a list never ends a details
 * request, nor does one direction end the other. Requests made outside the slots get no signal, so
 * the abort methods don't reach them.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { ESwapDirectionType, ESwapFetchCancelCause } from '@shared/enums/swap'
import type { SwapToken } from '@shared/types/swapToken'
import { LatestRequest } from '../LatestRequest'
import { fetchSwapTokenDetails } from './fetchSwapTokenDetails'
import type { SwapTokenQuery } from './fetchSwapTokenDetails'
import { fetchSwapTokens } from './fetchSwapTokens'
import type { SwapTokensQuery } from './fetchSwapTokens'

const cancellation = { message: 'swap fetch token cancel', cause: ESwapFetchCancelCause.SWAP_TOKENS_CANCEL }

export class TokenRequests {
  private readonly list = new LatestRequest(cancellation)
  private readonly details = {
    [ESwapDirectionType.FROM]: new LatestRequest(cancellation),
    [ESwapDirectionType.TO]: new LatestRequest(cancellation),
  }

  constructor(private readonly backgroundApi: BackgroundApi) {}

  fetchList({
    isAllNetworkFetchAccountTokens,
    ...query
  }: SwapTokensQuery & {
    /** One of many lists that load side by side: none ends another. */
    isAllNetworkFetchAccountTokens?: boolean
  }): Promise<SwapToken[]> {
    const { backgroundApi } = this
    const request = (signal?: AbortSignal) => fetchSwapTokens({ ...query, backgroundApi, signal })
    return isAllNetworkFetchAccountTokens ? request() : this.list.run(request)
  }

  async fetchDetails({
    direction,
    ...query
  }: SwapTokenQuery & { direction?: ESwapDirectionType }): Promise<SwapToken[]> {
    const { backgroundApi } = this
    const request = (signal?: AbortSignal) => fetchSwapTokenDetails({ ...query, backgroundApi, signal })
    const answer = direction ? this.details[direction].run(request) : request()
    // Any rejection, a cancellation included, becomes an empty list here, whereas fetchList lets
    // it through to its caller.
    return answer.catch(() => [])
  }

  abortList(): void {
    this.list.abort()
  }

  abortDetails(direction: ESwapDirectionType): void {
    this.details[direction].abort()
  }
}
