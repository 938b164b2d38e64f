import type { ServedChain } from '../../chains/gatherChains'
import type { ChainAccount } from '../../chains/LocalChain'
import { readFields } from '../../readFields'
import type { Call } from '../Service'
import { openAccount, readAccount } from './readInput'

type Owner = { served: ServedChain; account: ChainAccount }

/** Among several, the accounts on networks that others serve are left out. */
const readOwners = async ({
  input,
  chains,
}: Parameters<Call<'fetchTokenApprovals'>>[0]): Promise<Owner[]> => {
  const queries = Array.isArray(input.queries) ? input.queries.map(readFields) : []
  if (queries.length === 1) return [await openAccount({ input: { ...queries[0] }, chains })]
  const owners = queries.map(async (fields) => {
    const served = chains.find(({ network }) => network.id === fields.networkId)
    const account = served && (await readAccount({ chain: served, input: fields }))
    return served && account ? [{ served, account }] : []
  })
  return (await Promise.all(owners)).flat()
}

/** No source tells which spender belongs to whom. */
export const fetchTokenApprovals: Call<'fetchTokenApprovals'> = async (context) => {
  const parts = await Promise.all(
    (await readOwners(context)).map(async ({ served, account }) => {
      const { listApprovals } = await served.open()
      return (await listApprovals?.(account)) ?? { contractApprovals: [], tokenMap: {} }
    }),
  )
  return {
    contractApprovals: parts.flatMap(({ contractApprovals }) => contractApprovals),
    tokenMap: Object.assign({}, ...parts.map(({ tokenMap }) => tokenMap)),
    contractMap: {},
  }
}
