import { useState } from 'react'
import { listChosen, type IndexRange, type Selection } from './planBatch'
import type { PreviewedAccount } from './usePreviewedAccounts'

const nothing: Selection = {}

/** Which accounts the user wants. Those of another network or address type are others. */
export function useSelection({
  range,
  added,
  ...target
}: {
  networkId: string
  deriveType?: string
  /** Of it all are wanted from the start. */
  range?: IndexRange
  added: ReadonlySet<number>
}) {
  const scope = JSON.stringify([target.networkId, target.deriveType])
  const [selected, setSelected] = useState({ scope, selection: nothing })
  const selection = selected.scope === scope ? selected.selection : nothing
  return {
    /** On all pages. */
    chosen: listChosen({ range, selection, added }),
    isChosen: ({ index }: PreviewedAccount) => selection[index] ?? range !== undefined,
    select: (accounts: readonly PreviewedAccount[], isChosen: boolean) => {
      const changes = Object.fromEntries(accounts.map(({ index }) => [index, isChosen]))
      setSelected({ scope, selection: { ...selection, ...changes } })
    },
  }
}
