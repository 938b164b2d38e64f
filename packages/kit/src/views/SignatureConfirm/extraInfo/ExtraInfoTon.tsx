/*
 * Puts the memo above the attached coins; each decides for itself whether to show.
 */
import { TxAttachedCoinsTon, TxMemoTon } from './txExtraInfos'

export const ExtraInfoTon = () => (
  <>
    <TxMemoTon />
    <TxAttachedCoinsTon />
  </>
)
