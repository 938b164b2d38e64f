import { JsonRpcHTTPTransport, SuiJsonRpcClient } from '@mysten/sui/jsonRpc'
import { readFields } from '@shared/helpers/readFields'
import type { SuiDialect } from '../SuiDialect'

type AskNode = (method: string, params: unknown[]) => Promise<unknown>

/** The chain's own client, whose questions go the wallet's way. A failure of that passes through as it is. */
export function createSuiClient({ ask, dialect }: { ask: AskNode; dialect: SuiDialect }): SuiJsonRpcClient {
  const answer = async (body: unknown): Promise<Response> => {
    const question: unknown = JSON.parse(String(body))
    const { method = '', params } = readFields(question)
    const ownMethod = String(method).replace(/^sui/, dialect.methodPrefix)
    const result = await ask(ownMethod, Array.isArray(params) ? params : [])
    return new Response(dialect.readAllAddresses(JSON.stringify({ result })))
  }
  // Nothing goes to this address: the requests are made above.
  const url = 'https://node.invalid'
  const transport = new JsonRpcHTTPTransport({ url, fetch: (_url, init) => answer(init?.body) })
  return new SuiJsonRpcClient({ network: 'mainnet', transport })
}
