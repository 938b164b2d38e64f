/*
 * Stores the visited pages as one list without methods of its own, so writers must keep the order.
 */
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

export type BrowserVisit = { id: string; url: string; title: string; createdAt: number }

/** Newest first. */
export class SimpleDbEntityBrowserHistory extends SimpleDbEntityBase<{ data: BrowserVisit[] }> {
  readonly entityName = simpleDbEntityNames.browserHistory
}
