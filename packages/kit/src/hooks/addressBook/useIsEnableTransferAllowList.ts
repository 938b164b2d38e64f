import { useSettingsPersistAtom } from '@background/states/atoms'

/** Whether the user sends to chosen recipients only. */
export const useIsEnableTransferAllowList = (): boolean => {
  const [{ transferAllowList = false }] = useSettingsPersistAtom()
  return transferAllowList
}
