import { useMemo } from 'react'
import { useAppUpdatePersistAtom } from '@background/states/atoms'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { EAppUpdateRoutes, EModalRoutes } from '@shared/routes'

/** What is known of newer versions. On a phone its store brings them, so that the app itself never has one waiting. */
export function useAppUpdateInfo() {
  const [data] = useAppUpdatePersistAtom()
  const navigation = useAppNavigation()
  return useMemo(() => {
    const open = (screen: EAppUpdateRoutes) => () =>
      navigation.pushModal(EModalRoutes.AppUpdateModal, { screen })
    return {
      data,
      isNeedUpdate: false,
      toUpdatePreviewPage: open(EAppUpdateRoutes.UpdatePreview),
      onViewReleaseInfo: open(EAppUpdateRoutes.WhatsNew),
    }
  }, [data, navigation])
}
