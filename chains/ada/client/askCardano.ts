import { collectPages } from '@shared/helpers/collectPages'
import { getFromNode } from '../../base/nodes/getFromNode'
import type { VaultBackground } from '../../base/types'
import { ClientAda } from './ClientAda'

type Network = { backgroundApi: VaultBackground; networkId: string }

/** Answers come by pages of so many. */
const PAGE = 100

const isMissing = (error: unknown) =>
  error instanceof Error && /component has not been found|status code 404/i.test(error.message)

/** Asks where transactions are sent to: the user's own endpoint, or the one behind the wallet server. */
export const askCardano = ({ urls: paths, ...network }: Network & { urls: string[] }): Promise<unknown[]> =>
  getFromNode({ ...network, paths, getFromOwn: ({ rpc, path }) => new ClientAda(rpc).get(path) })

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
  return collectPages<unknown, number>({
    fetchPage: async (page = 1) => {
      const answer = await findOnCardano({ ...network, url: page > 1 ? `${url}?page=${page}` : url })
      const items: unknown[] = Array.isArray(answer) ? answer : []
      return { items, next: items.length === PAGE ? page + 1 : undefined }
    },
    keyOf: (item) => JSON.stringify(item),
  })
}
