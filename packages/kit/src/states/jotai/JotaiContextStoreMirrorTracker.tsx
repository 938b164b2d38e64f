/*
 * Counts by store id how many mirrors are mounted, and keeps beside the count the data that a root
 * provider is rendered from. A tracker adds one to its entry when its effect runs and takes it off
 * in the cleanup, each time handing `setMap` a new map object.
 */
import { useEffect } from 'react'
import {
  getJotaiContextTrackerMap,
  useJotaiContextTrackerMap,
  type JotaiContextStoreData,
  type JotaiContextStoreMap,
} from '@background/states/atoms'
import { buildJotaiContextStoreId } from './buildJotaiContextStoreId'

/** Slots stay enabled until the last mirror of their scene is gone. */
function mergeData(known: JotaiContextStoreData, data: JotaiContextStoreData): JotaiContextStoreData {
  const { accountSelectorInfo: info } = data
  if (!info) return known
  // Joins the slots without doubles and in rising order: known [1] and new [0, 1] give [0, 1].
  const nums = new Set([...(known.accountSelectorInfo?.enabledNum ?? []), ...info.enabledNum])
  return { ...data, accountSelectorInfo: { ...info, enabledNum: [...nums].toSorted((a, b) => a - b) } }
}

function addMirror(map: JotaiContextStoreMap, data: JotaiContextStoreData): JotaiContextStoreMap {
  const id = buildJotaiContextStoreId(data)
  const { data: known = data, count = 0 } = map[id] ?? {}
  return { ...map, [id]: { data: mergeData(known, data), count: count + 1 } }
}

function removeMirror(map: JotaiContextStoreMap, data: JotaiContextStoreData): JotaiContextStoreMap {
  const { [buildJotaiContextStoreId(data)]: entry, ...others } = map
  // The last mirror takes the whole entry with it, while a count of 2 goes down to 1.
  if (!entry || entry.count <= 1) return others
  return { ...map, [buildJotaiContextStoreId(data)]: { ...entry, count: entry.count - 1 } }
}

/** Tells which stores are in use, so that their root providers are there. */
export function JotaiContextStoreMirrorTracker({ storeName, accountSelectorInfo }: JotaiContextStoreData) {
  const { setMap } = useJotaiContextTrackerMap()
  useEffect(() => {
    const data = { storeName, accountSelectorInfo }
    setMap(addMirror(getJotaiContextTrackerMap(), data))
    return () => setMap(removeMirror(getJotaiContextTrackerMap(), data))
  }, [storeName, accountSelectorInfo, setMap])
  return null
}
