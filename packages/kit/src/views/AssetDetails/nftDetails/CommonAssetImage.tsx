/*
 * Shows an NFT's picture and, when that fails to draw, asks before trying another source for it.
 * An error stores what the platform finds for the failed src, and that brings up the button.
 * Pressing it swaps the source handed to NftPicture.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Button, SizableText, Stack, YStack } from '@components/index'
import { NftPicture } from '@kit/components/NftPicture/NftPicture'
import { platform } from '@platform/index'
import { ETranslations } from '@shared/locale/ETranslations'

/** All of the picture, whatever its form. What only the browser can draw may take for ever, so its owner decides. */
export function CommonAssetImage({ src = '', name }: { src?: string; name: string }) {
  const { formatMessage } = useIntl()
  // Unset until the first error. If findUndrawn has nothing to give, no button appears.
  const [undrawn, setUndrawn] = useState<string>()
  // Holds as long as the component is mounted. The page keys it by picture, so consent for one
  // picture doesn't carry over to the next.
  const [isAllowed, setIsAllowed] = useState(false)
  return (
    <YStack alignSelf="center" width="100%" maxWidth={400} gap="$3">
      <NftPicture
        src={isAllowed ? undrawn : src}
        aria-label={name}
        resizeMode="contain"
        borderRadius="$4"
        onError={() => setUndrawn(platform.images.findUndrawn(src))}
      />
      {undrawn && !isAllowed && (
        <Stack gap="$2" alignItems="flex-start">
          <SizableText size="$bodyMd" color="$textSubdued">
            {formatMessage({ id: ETranslations.nft_picture_only_by_browser })}
          </SizableText>
          <Button onPress={() => setIsAllowed(true)}>
            {formatMessage({ id: ETranslations.nft_show_picture })}
          </Button>
        </Stack>
      )}
    </YStack>
  )
}
