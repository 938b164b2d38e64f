import { Fragment, type ReactNode } from 'react'
import { useSettingsPersistAtom } from '@background/states/atoms'

/** The server's amounts are in the user's currency: once another is chosen, they would stand under its sign. */
export const PerCurrency = ({ children }: { children: ReactNode }) => (
  <Fragment key={useSettingsPersistAtom()[0].currencyInfo.id}>{children}</Fragment>
)
