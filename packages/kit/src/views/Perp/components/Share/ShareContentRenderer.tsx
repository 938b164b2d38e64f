/*
 * Lays out the share picture: logo, coin with side and leverage, the return in large type, two
 * prices, and the referral text with its QR code. The sizes are plain numbers made for a square of
 * CANVAS_CONFIG.size, which is why the card is shrunk by a transform and not laid out anew. The
 * preview and the captured picture both come from here and differ in scale alone, so a change to
 * the layout reaches both.
 */
import { useIntl } from 'react-intl'
import { Icon, Image, QRCode, SizableText, Stack, Theme, XStack, YStack } from '@components/index'
import { findCoinPicture } from '@kit/pictures/findPicture'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatPrice } from '../OrderInfoPanel/formatPrice'
import { CANVAS_CONFIG, type ShareCardProps } from './ShareCard'
import { describeReturn } from './describeReturn'

/**
 * One labelled price. The two in the row share its width equally, and minWidth 0 lets a long price
 * shrink its column instead of pushing the other out. Tabular figures give the digits equal
 * widths.
 */
const Price = ({ titleId, price }: { titleId: ETranslations; price: string }) => (
  <YStack flex={1} minWidth={0} gap={12}>
    <SizableText fontSize={32} lineHeight={42} color="$textSubdued">
      {useIntl().formatMessage({ id: titleId })}
    </SizableText>
    <SizableText fontSize={52} lineHeight={64} fontWeight="600" fontVariant="tabular-nums">
      {formatPrice(price)}
    </SizableText>
  </YStack>
)

/** A position as a square picture. It is always laid out at its full size, and then drawn smaller. */
export function ShareContentRenderer(props: ShareCardProps & { scale: number }) {
  const { data, config, referralQrCodeUrl, referralDisplayText, isReferralReady, scale } = props
  const { coin, side, leverage, entryPrice, markPrice, pnlPercent } = data
  const { formatMessage } = useIntl()
  // Text and colour come from one call, so the sign and the colour can't disagree.
  const { text: percent, color } = describeReturn(pnlPercent)
  // May find nothing; the row then begins with the coin's name and leaves no gap for a picture.
  const picture = findCoinPicture(coin)
  const { size } = CANVAS_CONFIG
  // A transform doesn't change the space an element takes: at scale 0.3 the card looks 324 wide
  // but still occupies 1080, so whoever shrinks it must clip it. The origin at the top left corner
  // keeps the drawn card in the corner of that clip. The bottom row keeps its minimum height while
  // the referral isn't ready, so the space is held before the code appears.
  return (
    <Theme name={config.theme}>
      <YStack
        bg="$bgApp"
        p={80}
        justifyContent="space-between"
        style={{ width: size, height: size, transform: `scale(${scale})`, transformOrigin: '0 0' }}
      >
        <Icon name="KelvraTextIllus" width={260} height={72} color="$text" aria-label="Kelvra" />
        <YStack gap={32}>
          <XStack alignItems="center" gap={28}>
            {picture && <Image src={picture} width={96} height={96} borderRadius="$full" />}
            <SizableText fontSize={72} lineHeight={88} fontWeight="700">
              {coin}
            </SizableText>
            <Stack px={28} py={10} borderRadius={20} bg="$bgStrong">
              <SizableText fontSize={40} lineHeight={52} fontWeight="500">
                {`${formatMessage({ id: side === 'long' ? ETranslations.perp_long : ETranslations.perp_short })} ${leverage}x`}
              </SizableText>
            </Stack>
          </XStack>
          <SizableText
            fontSize={176}
            lineHeight={200}
            fontWeight="700"
            letterSpacing={-4}
            numberOfLines={1}
            color={color}
          >
            {percent}
          </SizableText>
          <XStack gap={40}>
            <Price titleId={ETranslations.perp_position_entry_price} price={entryPrice} />
            <Price titleId={ETranslations.perp_position_current_price} price={markPrice} />
          </XStack>
        </YStack>
        <XStack alignItems="center" gap={40} minHeight={260}>
          {isReferralReady && (
            <>
              <SizableText flex={1} fontSize={36} lineHeight={48} color="$textSubdued">
                {referralDisplayText}
              </SizableText>
              <Stack borderRadius={24} overflow="hidden">
                <QRCode value={referralQrCodeUrl} size={210} padding={50} />
              </Stack>
            </>
          )}
        </XStack>
      </YStack>
    </Theme>
  )
}
