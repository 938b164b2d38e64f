import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { generateUUID } from '@shared/helpers/generateUUID'
import type { BrowserVisit } from '@background/dbs/simple/entities/SimpleDbEntityBrowserHistory'

const changeHistory = (change: (visits: BrowserVisit[]) => BrowserVisit[]): Promise<void> =>
  backgroundApiProxy.simpleDb.browserHistory.setRawData((stored) => ({ data: change(stored?.data ?? []) }))

export const buildHistoryData = (data: BrowserVisit[]): Promise<void> => changeHistory(() => data)

export const getHistoryData = (): Promise<BrowserVisit[]> =>
  backgroundApiProxy.serviceDiscovery.getHistoryData()

export const addBrowserHistory = ({ url, title }: { url: string; title: string }): Promise<void> =>
  changeHistory((visits) => [{ id: generateUUID(), url, title, createdAt: Date.now() }, ...visits])

export const removeBrowserHistory = (id: string): Promise<void> =>
  changeHistory((visits) => visits.filter((visit) => visit.id !== id))

export const removeAllBrowserHistory = (): Promise<void> => changeHistory(() => [])
