import type { DecodedTx } from '@shared/types/decodedTx'

const countUnread = ({ actions }: DecodedTx): number =>
  actions.filter(({ unknownAction, functionCall }) => unknownAction ?? functionCall).length

/**
 * Of the same transactions, read twice. On a bad connection, the later reading may know less: nothing that warned goes, and
 * nothing that was read turns into a call of something.
 */
export const mergeReadings = ({
  earlier,
  later,
}: {
  earlier: DecodedTx[]
  later: DecodedTx[]
}): DecodedTx[] =>
  later.map((newest, index) => {
    const before = earlier[index]
    if (!before) return newest
    const best = countUnread(newest) > countUnread(before) ? before : newest
    const alerts = [before, newest].flatMap(({ txDisplay }) => txDisplay?.alerts ?? [])
    return {
      ...best,
      isConfirmationRequired: before.isConfirmationRequired || newest.isConfirmationRequired,
      txDisplay: { title: '', components: [], ...best.txDisplay, alerts: [...new Set(alerts)] },
    }
  })
