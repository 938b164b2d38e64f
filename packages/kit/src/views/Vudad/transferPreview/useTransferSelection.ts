/*
 * Keeps a map from id to checked for each kind of item. select changes one entry, and selectAll
 * rebuilds the map of one kind from the received data.
 */
import { useCallback, useState } from 'react'
import type { TransferSelection, TransferSelectionKind } from '@shared/types/selectedTransferData'
import type { TransferPrivateData } from '@shared/types/transferData'

const sourceOf = {
  wallet: 'wallets',
  importedAccount: 'importedAccounts',
  watchingAccount: 'watchingAccounts',
} as const

export type SelectionMaps = Exclude<TransferSelection, 'ALL'>

/**
 * Items a and b with checked true give { a: { checked: true }, b: { checked: true } }.
 */
const setAll = (items: Record<string, unknown>, checked: boolean) =>
  Object.fromEntries(Object.keys(items).map((id) => [id, { checked }]))

/** What is to be imported: everything, until the user leaves something out. */
export function useTransferSelection(data: TransferPrivateData) {
  const [selection, setSelection] = useState<SelectionMaps>(() => ({
    wallet: setAll(data.wallets, true),
    importedAccount: setAll(data.importedAccounts, true),
    watchingAccount: setAll(data.watchingAccounts, true),
  }))
  // The updater form needs nothing from the render, so the function never changes; the stable row
  // callbacks in WalletList rest on that.
  const select = useCallback(
    (kind: TransferSelectionKind, id: string, checked: boolean) =>
      setSelection((current) => ({ ...current, [kind]: { ...current[kind], [id]: { checked } } })),
    [],
  )
  const selectAll = (kind: TransferSelectionKind, checked: boolean) =>
    setSelection((current) => ({ ...current, [kind]: setAll(data[sourceOf[kind]], checked) }))
  return { selection, select, selectAll }
}
