/*
 * Collects token approvals of one or more accounts and merges them into one answer.
 */
import { readFields } from '../../readFields'
import type { Call } from '../Service'
import { openAccount, readOwners } from './readInput'

export const fetchTokenApprovals: Call<'fetchTokenApprovals'> = async ({ input, chains, locale }) => {
  const queries = Array.isArray(input.queries) ? input.queries : []
  // One query must be valid or the call fails; among several, those that can't be served are
  // skipped.
  const owners =
    queries.length === 1
      ? [await openAccount({ input: readFields(queries[0]), chains })]
      : await readOwners({ inputs: queries, chains })
  const parts = await Promise.all(
    owners.map(async ({ served, account }) => {
      const { listApprovals } = await served.open()
      return listApprovals?.({ account, locale })
    }),
  )
  // A chain without listApprovals leaves its part undefined, which adds nothing. Where keys meet,
  // the later part wins.
  return {
    contractApprovals: parts.flatMap((part) => part?.contractApprovals ?? []),
    tokenMap: Object.assign({}, ...parts.map((part) => part?.tokenMap)),
    contractMap: Object.assign({}, ...parts.map((part) => part?.contractMap)),
  }
}
