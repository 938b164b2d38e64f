/*
 * Turns an NFT's picture into a home screen and uploads it to the hardware device behind the
 * account. The component looks up the device and renders nothing unless it is a suitable one. A
 * press runs showOnDevice as a device task: ask for the screen's sizes, make the pictures, pack
 * them with the NFT's name and description, upload. Each step needs the result of the one before.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Button, Toast } from '@components/index'
import { useDeviceTask } from '@kit/hooks/useDeviceTask'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { isHavraDevice } from '@shared/hardware/isHavraDevice'
import { createDevicePictures } from '@shared/images/createDevicePictures'
import { ETranslations } from '@shared/locale/ETranslations'
import { nameNft } from '@shared/nfts/nameNft'
import type { NftDetails } from '@shared/types/nftDetails'
import type { RefilledDevice } from '@shared/types/refilledRecords'
import { generateUploadNFTParams } from './generateUploadNFTParams'

type OnDevice = { accountId: string; nft: NftDetails; picture: string }

async function showOnDevice({ accountId, nft, picture, device }: OnDevice & { device: RefilledDevice }) {
  const { serviceHardware, serviceNFT } = backgroundApiProxy
  const { size, thumbnailSize } = await serviceHardware.getDeviceHomeScreenConfig({
    dbDeviceId: device.id,
    homeScreenType: 'Nft',
  })
  const pictures = await createDevicePictures({ uri: picture, size, thumbnailSize })
  // The spread comes after the two defaults, so pictures that were made replace them; the other
  // way round the defaults would win. A description too long for the device is dropped in
  // generateUploadNFTParams.
  const uploadResParams = await generateUploadNFTParams({
    thumbnailHex: '',
    blurScreenHex: '',
    ...pictures,
    metadata: { header: nameNft(nft), subheader: nft.metadata?.description ?? '' },
  })
  await serviceNFT.uploadNFTImageToDevice({ accountId, uploadResParams })
}

/** Offers the picture as the home screen of the device that the account is on, if that one shows colours. */
export function NftOnDeviceButton(props: OnDevice) {
  const { accountId } = props
  const { formatMessage } = useIntl()
  const { result: device } = usePromiseResult(
    () => backgroundApiProxy.serviceAccount.getAccountDeviceSafe({ accountId }),
    [accountId],
  )
  // Called before the early return, as hooks must run in the same order on each render, so
  // connectId may still be undefined here.
  const { runningTask, runDeviceTask } = useDeviceTask({ connectId: device?.connectId })
  // Also covers the time in which the device is still being looked up.
  if (!device?.connectId || !isHavraDevice(device.deviceType)) return null

  const show = async () => {
    // The success message depends on the task's result, so it stays away when runDeviceTask
    // reports nothing done.
    const isDone = await runDeviceTask('show', () => showOnDevice({ ...props, device }))
    if (isDone) Toast.success({ title: formatMessage({ id: ETranslations.home_screen_applied }) })
  }
  return (
    <Button
      icon="ImageMountainsOutline"
      alignSelf="flex-start"
      loading={runningTask !== undefined}
      onPress={show}
    >
      {formatMessage({ id: ETranslations.nft_on_device })}
    </Button>
  )
}
