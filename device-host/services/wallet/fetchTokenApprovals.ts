import { readFields } from '../../readFields'
import type { Call } from '../Service'
import { openAccount, readOwners } from './readInput'

export const fetchTokenApprovals: Call<'fetchTokenApprovals'> = async ({ input, chains, locale }) => {
  const queries = Array.isArray(input.queries) ? input.queries : []
  const owners =
    queries.length === 1
      ? [await openAccount({ input: readFields(queries[0]), chains })]
      : await readOwners({ inputs: queries, chains })
  const parts = await Promise.all(
    owners.map(async ({ served, account }) => {
      const { listApprovals } = await served.open()
      return (
        (await listApprovals?.({ account, locale })) ?? {
          contractApprovals: [],
          tokenMap: {},
          contractMap: {},
        }
      )
    }),
  )
  return {
    contractApprovals: parts.flatMap(({ contractApprovals }) => contractApprovals),
    tokenMap: Object.assign({}, ...parts.map(({ tokenMap }) => tokenMap)),
    contractMap: Object.assign({}, ...parts.map(({ contractMap }) => contractMap)),
  }
}
