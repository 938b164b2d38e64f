/*
 * Keeps a boolean in React state and synchronous storage under one key; a key never set reads as
 * false.
 */
import { useState } from 'react'
import { appStorage } from '@shared/storage/appStorage'

/** A switch that outlives the page. */
export function useStorage(key: string): [value: boolean, setNewData: (value: boolean) => void] {
  const [data, setData] = useState(() => appStorage.syncStorage.getBoolean(key) ?? false)
  const setNewData = (value: boolean) => {
    appStorage.syncStorage.set(key, value)
    setData(value)
  }
  return [data, setNewData]
}
