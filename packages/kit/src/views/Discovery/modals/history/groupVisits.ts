import type { BrowserVisit } from '@background/dbs/simple/entities/SimpleDbEntityBrowserHistory'
import { formatRelativeDate } from '@shared/helpers/formatRelativeDate'

export type VisitGroup<Visit = BrowserVisit> = { title: string; data: Visit[] }

/** By day, in the order in which the days come up. */
export function groupVisits<Visit extends Pick<BrowserVisit, 'createdAt'>>(
  visits: readonly Visit[],
): VisitGroup<Visit>[] {
  const groups = new Map<string, Visit[]>()
  for (const visit of visits) {
    const title = formatRelativeDate(visit.createdAt)
    groups.set(title, [...(groups.get(title) ?? []), visit])
  }
  return [...groups].map(([title, data]) => ({ title, data }))
}
