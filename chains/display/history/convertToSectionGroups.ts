import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'

type DatedSection = { title: string; data: AccountHistoryTx[] }
type PendingSection = { titleKey: ETranslations; data: AccountHistoryTx[] }
export type HistorySection = DatedSection | PendingSection

type Params = {
  /** Newest first. */
  items: AccountHistoryTx[]
  /** Names the section of a time in milliseconds. */
  formatDate: (time: number) => string
}

/** The pending entries, if any, then one section per run of entries with the same title. */
export function convertToSectionGroups({ items, formatDate }: Params): HistorySection[] {
  const pending: PendingSection = { titleKey: ETranslations.global_pending, data: [] }
  const dated: DatedSection[] = []

  for (const item of items) {
    const { status, updatedAt, createdAt } = item.decodedTx
    if (status === EDecodedTxStatus.Pending) {
      pending.data.push(item)
      continue
    }
    const title = formatDate(updatedAt || createdAt || 0)
    const current = dated.at(-1)
    if (current?.title === title) current.data.push(item)
    else dated.push({ title, data: [item] })
  }
  return pending.data.length > 0 ? [pending, ...dated] : dated
}
