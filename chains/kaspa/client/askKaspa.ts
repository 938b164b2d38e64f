import { isPlainObject } from '@shared/helpers/isPlainObject'
import { getFromNode } from '../../base/nodes/getFromNode'
import type { VaultBackground } from '../../base/types'
import { readAnswer, RestAPIClient } from './RestAPIClient'

type Question = { backgroundApi: VaultBackground; networkId: string; url: string }

/** Asks where transactions are sent to: the user's own endpoint, or the one behind the wallet server. */
export async function askKaspa({ url, ...network }: Question): Promise<unknown> {
  const getFromOwn = ({ rpc }: { rpc: string }) => new RestAPIClient(rpc).get(url)
  const [answer] = await getFromNode({ ...network, paths: [url], getFromOwn })
  return readAnswer(answer)
}

/** Whether the network has settled on a transaction: one in a block may still lose against another. */
export async function checkIsAccepted({ txid, ...network }: Omit<Question, 'url'> & { txid: string }) {
  try {
    const tx = await askKaspa({ ...network, url: `/transactions/${txid}` })
    return isPlainObject(tx) && tx.is_accepted === true
  } catch (error) {
    if (error instanceof Error && /transaction not found|status code 404/i.test(error.message)) return false
    throw error
  }
}
