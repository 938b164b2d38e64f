/*
 * Opens a dialog in which a position can be shared as a picture, a link or a post. The content
 * builds one set of card props and gives it to both the visible preview and the hidden full-size
 * card, so the shared picture matches what is seen. Pressing the main button has the hidden card
 * captured through a ref, and the resulting data address goes on to saveImage. The three buttons
 * wait for the referral lookup, since until then the address would lack the user's code.
 */
import { useRef, useState } from 'react'
import { useIntl } from 'react-intl'
import { Button, Toast, XStack, YStack, type useInPageDialog } from '@components/index'
import { useThemeVariant } from '@kit/hooks/useThemeVariant'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { describeReturn } from './describeReturn'
import type { SharedPosition, ShareCardProps } from './ShareCard'
import { ShareImageGenerator, type ShareImageGeneratorHandle } from './ShareImageGenerator'
import { ShareView } from './ShareView'
import { useReferralUrl } from './useReferralUrl'
import { useShareActions } from './useShareActions'

function PositionShareContent({ data }: { data: SharedPosition }) {
  const { formatMessage } = useIntl()
  // Filled by ShareImageGenerator once it is mounted; sharePicture calls generate through it.
  const generator = useRef<ShareImageGeneratorHandle>(null)
  const [isSharing, setIsSharing] = useState(false)
  const { referralQrCodeUrl, referralDisplayText, isReady } = useReferralUrl()
  const { saveImage, copyLink, shareToX } = useShareActions(referralQrCodeUrl)
  const card: ShareCardProps = {
    data,
    config: { theme: useThemeVariant() },
    referralQrCodeUrl,
    referralDisplayText,
    isReferralReady: isReady,
  }

  const sharePicture = async () => {
    setIsSharing(true)
    // Undefined without a mounted generator and empty when the capture failed; both count as no
    // picture below.
    const picture = await generator.current?.generate()
    // saveImage reports its own failures and doesn't reject, so one attempt shows at most one
    // error here and loading is switched off afterwards.
    if (picture) await saveImage(picture)
    else Toast.error({ title: formatMessage({ id: ETranslations.perp_share_no_picture }) })
    setIsSharing(false)
  }
  const post = () => {
    const { coin, side, leverage, pnlPercent } = data
    const sideId = side === 'long' ? ETranslations.perp_long : ETranslations.perp_short
    // The percentage is written by the same function as on the card, so post and picture show the
    // same rounding and sign.
    const values = {
      coin,
      leverage,
      side: formatMessage({ id: sideId }),
      percent: describeReturn(pnlPercent).text,
    }
    // The first argument is the picture, which shareToX ignores; the address is added there, not
    // here.
    shareToX(undefined, formatMessage({ id: ETranslations.perp_share_post_text }, values))
  }
  return (
    <YStack gap="$5">
      <ShareView {...card} />
      <ShareImageGenerator ref={generator} {...card} />
      <YStack gap="$3">
        <Button variant="primary" size="large" loading={isSharing} disabled={!isReady} onPress={sharePicture}>
          {formatMessage({ id: ETranslations.perp_share_picture })}
        </Button>
        <XStack gap="$3">
          <Button flex={1} disabled={!isReady} onPress={copyLink}>
            {formatMessage({ id: ETranslations.perp_share_copy_link })}
          </Button>
          <Button flex={1} disabled={!isReady} onPress={post}>
            {formatMessage({ id: ETranslations.perp_share_post })}
          </Button>
        </XStack>
      </YStack>
    </YStack>
  )
}

export const showPositionShareDialog = ({
  dialog,
  data,
}: {
  /**
   * Passed in because this is a plain function that can't call hooks. For the same reason the
   * title comes from appLocale and not from useIntl.
   */
  dialog: ReturnType<typeof useInPageDialog>
  data: SharedPosition
}) =>
  dialog.show({
    title: appLocale.intl.formatMessage({ id: ETranslations.perp_share_position }),
    showFooter: false,
    renderContent: <PositionShareContent data={data} />,
  })
