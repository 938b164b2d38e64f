import { readFields } from '../../readFields'
import type { Call } from '../Service'
import { openAccount, readOwners } from './readInput'

/** No source tells which spender belongs to whom. */
export const fetchTokenApprovals: Call<'fetchTokenApprovals'> = async ({ input, chains }) => {
  const queries = Array.isArray(input.queries) ? input.queries : []
  const owners =
    queries.length === 1
      ? [await openAccount({ input: readFields(queries[0]), chains })]
      : await readOwners({ inputs: queries, chains })
  const parts = await Promise.all(
    owners.map(async ({ served, account }) => {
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
