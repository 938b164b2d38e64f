/*
 * Asks the accelerator about many transactions in one request, sent through the account service's
 * proxy, and gives its answer by transaction id. The values stay unknown, so whoever reads them
 * has to compare them.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { UnreadableAnswerError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { presetNetworksMap } from '@shared/networks/presetNetworks'

/** What the accelerator of a mining pool does to Bitcoin transactions, by their ids. */
export async function fetchReplaceStates({
  backgroundApi: { serviceAccountProfile },
  txids,
}: {
  backgroundApi: BackgroundApi
  txids: string[]
}): Promise<Record<string, unknown>> {
  const [states] = await serviceAccountProfile.sendProxyRequest({
    networkId: presetNetworksMap.btc.id,
    body: [
      {
        route: 'f2pool',
        params: { url: '/user/tx-acc/kelvra-query', method: 'GET', params: {}, data: { txids } },
      },
    ],
  })
  // Without this, a missing answer would read as "not accelerated" for each id.
  if (!isPlainObject(states)) throw new UnreadableAnswerError('The accelerator gave no answer')
  return states
}
