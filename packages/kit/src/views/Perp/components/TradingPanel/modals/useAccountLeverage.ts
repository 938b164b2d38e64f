import {
  usePerpsActiveAccountAtom,
  usePerpsActiveAssetAtom,
  usePerpsActiveAssetDataAtom,
} from '@background/states/atoms'

/** How the account trades the shown market, as the exchange told it. Missing until it has. */
export function useAccountLeverage() {
  const [{ accountAddress }] = usePerpsActiveAccountAtom()
  const [asset] = usePerpsActiveAssetAtom()
  const [data] = usePerpsActiveAssetDataAtom()
  // After a change of account or market, what was told last is still about the one before.
  const isOwn = accountAddress !== null && data?.accountAddress === accountAddress && data.coin === asset.coin
  return { accountAddress, asset, activeAssetData: isOwn ? data : undefined }
}
