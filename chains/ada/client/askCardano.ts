import type { VaultBackground } from '../../base/types'
import { ClientAda } from './ClientAda'

type Network = { backgroundApi: VaultBackground; networkId: string }

/** Answers come by pages of so many. */
const PAGE = 100

const isMissing = (error: unknown) =>
  error instanceof Error && /not.{1,20}found|status code 404/i.test(error.message)

/** Asks where transactions are sent to: the user's own endpoint, or the one behind the wallet server. */
export async function askCardano({
  backgroundApi: { serviceAccountProfile, serviceCustomRpc },
  networkId,
  urls,
}: Network & { urls: string[] }): Promise<unknown[]> {
  const customRpc = await serviceCustomRpc.getCustomRpcForNetwork(networkId)
  if (customRpc?.enabled) {
    const client = new ClientAda(customRpc.rpc)
    return Promise.all(urls.map((url) => client.get(url)))
  }
  const body = urls.map((url) => ({ route: 'rpc', params: { method: 'GET', params: [], url } }))
  return serviceAccountProfile.sendProxyRequest({ networkId, body })
}

/** Nothing for what the chain has never seen. */
export async function findOnCardano({ url, ...network }: Network & { url: string }): Promise<unknown> {
  try {
    const [answer] = await askCardano({ ...network, urls: [url] })
    return answer
  } catch (error) {
    if (isMissing(error)) return undefined
    throw error
  }
}

/** All pages of a list, which is empty for what the chain has never seen. */
export async function listOnCardano({ url, ...network }: Network & { url: string }): Promise<unknown[]> {
  const items: unknown[] = []
  for (let page = 1; items.length === (page - 1) * PAGE; page++) {
    const answer = await findOnCardano({ ...network, url: `${url}?count=${PAGE}&page=${page}` })
    if (!Array.isArray(answer)) break
    items.push(...answer)
  }
  return items
}
