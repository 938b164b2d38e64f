import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { VaultBackground } from '../../base/types'
import { readAnswer, RestAPIClient } from './RestAPIClient'

type Question = { backgroundApi: VaultBackground; networkId: string; url: string }

/** Asks where transactions are sent to: the user's own endpoint, or the one behind the wallet server. */
export async function askKaspa({
  backgroundApi: { serviceAccountProfile, serviceCustomRpc },
  networkId,
  url,
}: Question): Promise<unknown> {
  const customRpc = await serviceCustomRpc.getCustomRpcForNetwork(networkId)
  if (customRpc?.enabled) return new RestAPIClient(customRpc.rpc).get(url)
  const body = [{ route: 'rpc', params: { method: 'GET', params: [], url } }]
  const [answer] = await serviceAccountProfile.sendProxyRequest({ networkId, body })
  return readAnswer(answer)
}

/** Whether the network has settled on a transaction: one in a block may still lose against another. */
export async function checkIsAccepted({ txid, ...network }: Omit<Question, 'url'> & { txid: string }) {
  try {
    const tx = await askKaspa({ ...network, url: `/transactions/${txid}` })
    return isPlainObject(tx) && tx.is_accepted === true
  } catch (error) {
    if (error instanceof Error && /not.{1,20}found|status code 404/i.test(error.message)) return false
    throw error
  }
}
