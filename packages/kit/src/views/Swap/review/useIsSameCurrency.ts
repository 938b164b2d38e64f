import { useState } from 'react'
import { useSettingsPersistAtom } from '@background/states/atoms'

/** Whether the user still has the currency in which the order was offered: its prices are none in another one. */
export function useIsSameCurrency(): boolean {
  const { id } = useSettingsPersistAtom()[0].currencyInfo
  const [offeredIn] = useState(id)
  return id === offeredIn
}
