/*
 * Lets the user choose a device's wallpaper and sends it to the device. The page first loads the
 * device with its built-in pictures and mounts the choice only once that has worked. The choice
 * loads the editions on its own, so a failure there leaves the uploaded and built-in pictures
 * usable. One selected item is shared by all sections, and applying it completes the picture,
 * hands it to the hardware service and leaves the page.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Page, Toast, YStack } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useDeviceTask } from '@kit/hooks/useDeviceTask'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { getErrorText } from '@shared/errors/getErrorText'
import { ETranslations } from '@shared/locale/ETranslations'
import type { HomeScreenPicture } from './HomeScreenPicture'
import { LoadingStateView } from './LoadingStateView'
import { completePicture, loadEditions, loadHomeScreens, type DeviceHomeScreens } from './loadHomeScreens'
import { UploadedHomeScreenCache } from './UploadedHomeScreenCache'
import { uploadPicture } from './uploadPicture'
import { useAspectRatioInfo } from './useAspectRatioInfo'
import { WallpaperCategorySection } from './WallpaperCategorySection'

/**
 * Turns a thrown error into a value. That keeps three states apart: no result means still loading,
 * errorMessage means failed, and answer means loaded.
 */
async function orErrorText<Answer>(
  load: () => Promise<Answer>,
): Promise<{ answer?: Answer; errorMessage?: string }> {
  try {
    return { answer: await load() }
  } catch (error) {
    return { errorMessage: getErrorText(error) }
  }
}

function HomeScreenChoice({ homeScreens }: { homeScreens: DeviceHomeScreens }) {
  const { device, size, pictures } = homeScreens
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const aspectRatioInfo = useAspectRatioInfo({ sizeInfo: size, deviceType: device.deviceType })
  const [selectedItem, setSelectedItem] = useState<HomeScreenPicture>()
  // The cache outlives this component, so uploads are there again when the page is reopened before
  // they expire. The state is only what is drawn, and has to be refreshed after each change to the
  // cache.
  const [uploaded, setUploaded] = useState(() => UploadedHomeScreenCache.getCacheList(device.id))
  const { runningTask, runDeviceTask } = useDeviceTask({ connectId: device.connectId })
  const { result: editions, run: loadEditionsAgain } = usePromiseResult(
    () => orErrorText(() => loadEditions(device)),
    [device],
    { undefinedResultIfReRun: true },
  )

  // Saving and removing both put a new array into the cache, so React sees a different value here
  // and renders again.
  const refreshUploaded = () => setUploaded(UploadedHomeScreenCache.getCacheList(device.id))
  const upload = () =>
    tryWithToast(async () => {
      const picture = await uploadPicture(homeScreens)
      // The user cancelled, so the earlier selection stays.
      if (!picture) return
      refreshUploaded()
      setSelectedItem(picture)
    })
  const remove = ({ name }: HomeScreenPicture) => {
    UploadedHomeScreenCache.removeCache(device.id, name)
    refreshUploaded()
    // The delete button appears on the selected picture only, so the one removed is the one
    // selected. Keeping it would let a picture be applied that is no longer listed.
    setSelectedItem(undefined)
  }
  const apply = async () => {
    if (!selectedItem) return
    // A picture that already has its device data passes through completePicture unchanged. An
    // edition that has only a uri gets that data made here, so unselected editions cost nothing.
    const isDone = await runDeviceTask('apply', async () => {
      const screenItem = await completePicture(selectedItem, homeScreens)
      await backgroundApiProxy.serviceHardware.setDeviceHomeScreen({ dbDeviceId: device.id, screenItem })
    })
    // After a task that didn't finish, the page stays open with the same selection, ready for
    // another attempt.
    if (!isDone) return
    Toast.success({ title: formatMessage({ id: ETranslations.home_screen_applied }) })
    navigation.pop()
  }

  // Given to each section, so that choosing in one of them unselects what was chosen in another.
  const choice = {
    aspectRatioInfo,
    selectedItem,
    isLoading: runningTask !== undefined,
    onItemSelected: setSelectedItem,
  }
  const text = (id: ETranslations) => formatMessage({ id })
  return (
    <YStack gap="$6">
      <WallpaperCategorySection
        {...choice}
        category={{ title: text(ETranslations.home_screen_yours), data: uploaded, canUpload: true }}
        onUpload={upload}
        onDelete={remove}
      />
      <WallpaperCategorySection
        {...choice}
        category={{ title: text(ETranslations.home_screen_of_device), data: pictures, canUpload: false }}
      />
      {editions?.answer && editions.answer.length > 0 && (
        <WallpaperCategorySection
          {...choice}
          category={{
            title: text(ETranslations.home_screen_editions),
            data: editions.answer,
            canUpload: false,
          }}
        />
      )}
      <LoadingStateView
        isLoading={!editions}
        errorMessage={editions?.errorMessage}
        onRetry={() => loadEditionsAgain()}
      />
      <Page.Footer
        onConfirmText={text(ETranslations.home_screen_apply)}
        onConfirm={apply}
        confirmButtonProps={{ disabled: !selectedItem, loading: runningTask !== undefined }}
      />
    </YStack>
  )
}

/** Which picture a device shows while nobody asks it for anything. */
export function HardwareHomeScreenPage({ walletId }: { walletId: string }) {
  const { formatMessage } = useIntl()
  // With another wallet the result is emptied first. That unmounts the choice, so the selection
  // and uploads of the former device don't carry over.
  const { result, run } = usePromiseResult(() => orErrorText(() => loadHomeScreens(walletId)), [walletId], {
    undefinedResultIfReRun: true,
  })
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.global_wallpaper })} />
      <Page.Body px="$5" pt="$2" pb="$5">
        {result?.answer && <HomeScreenChoice homeScreens={result.answer} />}
        <LoadingStateView isLoading={!result} errorMessage={result?.errorMessage} onRetry={() => run()} />
      </Page.Body>
    </Page>
  )
}
