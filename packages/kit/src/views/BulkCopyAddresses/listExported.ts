/*
 * Flattens accounts grouped by address type into a list of items, and such a list into plain text.
 * The export page draws its rows from the same items that it copies, so both have the same order.
 */
import type { IntlShape } from 'react-intl'
import { toAddressTypeLabel } from '@kit/components/AddressTypeSelector/toAddressTypeLabel'
import { getDerivedAddress } from '@kit/utils/getDerivedAddress'
import type { WalletAccountsByDeriveType } from '@shared/types/walletAccountsByDeriveType'

export type ExportedItem =
  | { type: 'address'; address: string; accountName: string; deriveType: string }
  | { type: 'title'; title: string }
  | { type: 'blankLine' }

/** Several address types stand in blocks of their own. */
export function listExported(accounts: WalletAccountsByDeriveType, intl: IntlShape): ExportedItem[] {
  // Filtered first, because the number of blocks left decides about titles: two accounts of type A
  // and none of type B give two bare addresses.
  const blocks = Object.values(accounts).filter((block) => block.length > 0)
  return blocks.flatMap((block): ExportedItem[] => {
    const title = toAddressTypeLabel(block[0]?.deriveInfo ?? {}, intl)
    const addresses = block.map((item) => ({
      type: 'address' as const,
      address: getDerivedAddress(item.account),
      accountName: item.account.name,
      deriveType: title,
    }))
    return blocks.length > 1 ? [{ type: 'title', title }, ...addresses, { type: 'blankLine' }] : addresses
  })
}

/** One line for each item: what people paste into lists and tables. */
export const toExportedText = (items: readonly ExportedItem[]): string =>
  items
    .map((item) => {
      // Joined with line breaks, the empty text becomes the gap between blocks; trimEnd removes
      // the one after the last block.
      if (item.type === 'blankLine') return ''
      return item.type === 'title' ? item.title : item.address
    })
    .join('\n')
    .trimEnd()
