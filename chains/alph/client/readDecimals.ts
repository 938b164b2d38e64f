import { groupOfAddress } from '@alephium/web3'
import { readFields } from '@shared/helpers/readFields'
import { callAlephium } from './askAlephium'

/** How a contract says that it is a token of which any part can be paid. Others may answer with any number. */
const tokenMark = '414c50480001'
/** Of such a contract, it tells the decimals. */
const methodIndex = 2

const readLast = (values: unknown): unknown =>
  Array.isArray(values) ? readFields(values.at(-1)).value : undefined

/** As the token's contract tells them. */
export async function readDecimals({
  address,
  ...network
}: Pick<Parameters<typeof callAlephium>[0], 'backgroundApi' | 'networkId'> & { address: string }): Promise<
  number | undefined
> {
  const ask = (method: string, question: unknown) =>
    callAlephium({ ...network, path: 'contracts', method, params: [question] })
  const [state, answer] = await Promise.all([
    ask('getContractsAddressState', address),
    ask('postContractsCallContract', { group: groupOfAddress(address), address, methodIndex }),
  ])
  const mark = readLast(readFields(state).immFields)
  const decimals = readLast(readFields(answer).returns)
  const isToken = typeof mark === 'string' && mark.startsWith(tokenMark)
  return isToken && typeof decimals === 'string' ? Number(decimals) : undefined
}
