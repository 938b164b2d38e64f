/*
 * Sorts the received data into sections for wallets, imported accounts and watched accounts, and
 * shows them in one list. The selection lives in useTransferSelection, whose result arrives here
 * as props. Rows report single changes through select, headers change a whole section through
 * selectAll, and the new selection then flows back into both.
 */
import { useCallback, useMemo } from 'react'
import { useIntl } from 'react-intl'
import { SectionList } from '@components/index'
import { accountSortFn, walletSortFn } from '@shared/accounts/transferOrder'
import { ETranslations } from '@shared/locale/ETranslations'
import type { TransferSelectionKind } from '@shared/types/selectedTransferData'
import type { TransferPrivateData } from '@shared/types/transferData'
import { PreviewHeader } from './PreviewHeader'
import { PreviewItem, type PreviewedItem } from './PreviewItem'
import type { SelectionMaps, useTransferSelection } from './useTransferSelection'

type PreviewSection = { kind: TransferSelectionKind; title: ETranslations; data: PreviewedItem[] }

/**
 * Empty kinds are dropped, so two wallets and one watched account give two sections, and the
 * wallets' header is the first. This also keeps isAllSelected from being true for a section
 * without items.
 */
const buildSections = (data: TransferPrivateData): PreviewSection[] =>
  [
    {
      kind: 'wallet' as const,
      title: ETranslations.vudad_import_wallets,
      data: Object.values(data.wallets).toSorted(walletSortFn),
    },
    {
      kind: 'importedAccount' as const,
      title: ETranslations.wallet_imported_accounts,
      data: Object.values(data.importedAccounts).toSorted(accountSortFn),
    },
    {
      kind: 'watchingAccount' as const,
      title: ETranslations.wallet_watched_accounts,
      data: Object.values(data.watchingAccounts).toSorted(accountSortFn),
    },
  ].filter((section) => section.data.length > 0)

/**
 * An id without an entry in the selection counts as not selected.
 */
const isSelected = (selection: SelectionMaps, kind: TransferSelectionKind, { id }: PreviewedItem) =>
  selection[kind][id]?.checked ?? false

type WalletListProps = ReturnType<typeof useTransferSelection> & { data: TransferPrivateData }

/** All that was received, in the order in which it is imported. */
export function WalletList({ data, selection, select, selectAll }: WalletListProps) {
  const { formatMessage } = useIntl()
  const sections = useMemo(() => buildSections(data), [data])
  // One function per kind, kept for as long as select stays the same. Created inside renderItem,
  // they would be new for each row and defeat PreviewItem's memo.
  const selectors = useMemo(() => {
    const of = (kind: TransferSelectionKind) => (id: string, checked: boolean) => select(kind, id, checked)
    return {
      wallet: of('wallet'),
      importedAccount: of('importedAccount'),
      watchingAccount: of('watchingAccount'),
    }
  }, [select])
  // Depends on the selection, so each toggle gives the list a new function and the rows are drawn
  // with their present state.
  const renderItem = useCallback(
    ({ item, section: { kind } }: { item: PreviewedItem; section: PreviewSection }) => (
      <PreviewItem item={item} isSelected={isSelected(selection, kind, item)} onSelect={selectors[kind]} />
    ),
    [selection, selectors],
  )
  const renderHeader = ({ section, index }: { section: PreviewSection; index: number }) => {
    // With two of three items selected this is false, so a press selects all three; the next press
    // finds it true and clears them.
    const isAllSelected = section.data.every((item) => isSelected(selection, section.kind, item))
    return (
      <PreviewHeader
        title={formatMessage({ id: section.title })}
        isFirst={index === 0}
        buttonProps={{ isAllSelected, onPress: () => selectAll(section.kind, !isAllSelected) }}
      />
    )
  }
  return (
    <SectionList
      flex={1}
      sections={sections}
      renderItem={renderItem}
      renderSectionHeader={renderHeader}
      SectionSeparatorComponent={null}
      keyExtractor={({ id }) => id}
      estimatedItemSize={56}
    />
  )
}
