/*
 * Keeps the visited pages in the app's simple database, newest first. Each change is a function
 * from the old list to the new one, handed to a single helper that cuts the result to its limit
 * and stores it. Reading takes another way, through the discovery service.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { generateUUID } from '@shared/helpers/generateUUID'
import type { BrowserVisit } from '@background/dbs/simple/entities/SimpleDbEntityBrowserHistory'

/** All are written anew with each change, which would take longer every month. */
const mostVisits = 2000

/**
 * With nothing stored yet, the change starts from an empty list. The cut drops the tail, so new
 * visits must go in front: with 2000 stored, adding one loses the last entry.
 */
const changeHistory = (change: (visits: BrowserVisit[]) => BrowserVisit[]): Promise<void> =>
  backgroundApiProxy.simpleDb.browserHistory.setRawData((stored) => ({
    data: change(stored?.data ?? []).slice(0, mostVisits),
  }))

export const buildHistoryData = (data: BrowserVisit[]): Promise<void> => changeHistory(() => data)

export const getHistoryData = (): Promise<BrowserVisit[]> =>
  backgroundApiProxy.serviceDiscovery.getHistoryData()

type Site = Pick<BrowserVisit, 'url' | 'title'>

/** The last one was the last visit. */
export const addVisits = (sites: readonly Site[]): Promise<void> =>
  changeHistory((visits) => [
    ...sites.map(({ url, title }) => ({ id: generateUUID(), url, title, createdAt: Date.now() })).reverse(),
    ...visits,
  ])

export const addBrowserHistory = (site: Site): Promise<void> => addVisits([site])

export const removeBrowserHistory = (id: string): Promise<void> =>
  changeHistory((visits) => visits.filter((visit) => visit.id !== id))

export const removeAllBrowserHistory = (): Promise<void> => changeHistory(() => [])
