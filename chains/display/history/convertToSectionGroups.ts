import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { readTxTime } from './readTxTime'

type DatedSection = { title: string; data: AccountHistoryTx[] }
/** Pending entries, or those without a date. */
type NamedSection = { titleKey: ETranslations; data: AccountHistoryTx[] }
export type HistorySection = DatedSection | NamedSection

type Params = {
  /** Newest first. */
  items: AccountHistoryTx[]
  /** Names the section of a time in milliseconds. */
  formatDate: (time: number) => string
}

/** The pending entries, if any, then one section per run of entries with the same title, then those without a date. */
export function convertToSectionGroups({ items, formatDate }: Params): HistorySection[] {
  const pending: NamedSection = { titleKey: ETranslations.global_pending, data: [] }
  const dated: DatedSection[] = []
  const undated: NamedSection = { titleKey: ETranslations.history_no_date, data: [] }

  for (const item of items) {
    if (item.decodedTx.status === EDecodedTxStatus.Pending) {
      pending.data.push(item)
      continue
    }
    const time = readTxTime(item.decodedTx)
    if (time === undefined) {
      undated.data.push(item)
      continue
    }
    const title = formatDate(time)
    const current = dated.at(-1)
    if (current?.title === title) current.data.push(item)
    else dated.push({ title, data: [item] })
  }
  return [pending, ...dated, undated].filter(({ data }) => data.length > 0)
}
