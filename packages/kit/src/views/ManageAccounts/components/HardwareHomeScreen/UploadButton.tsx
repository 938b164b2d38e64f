/*
 * Draws the dashed tile with a plus that starts an upload, shaped like the picture tiles it stands
 * beside.
 */
import { useIntl } from 'react-intl'
import { Icon } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { HomeScreenTile } from './HomeScreenTile'
import type { AspectRatioInfo } from './useAspectRatioInfo'

export function UploadButton({
  canUpload,
  onUpload,
  aspectRatioInfo,
}: {
  canUpload: boolean
  onUpload?: () => void
  aspectRatioInfo: AspectRatioInfo
}) {
  const { formatMessage } = useIntl()
  // Both are needed: a section that takes uploads but got no handler would show a tile that does
  // nothing when pressed.
  if (!canUpload || !onUpload) return null
  return (
    <HomeScreenTile
      aspectRatioInfo={aspectRatioInfo}
      role="button"
      aria-label={formatMessage({ id: ETranslations.home_screen_add })}
      borderWidth="$px"
      borderStyle="dashed"
      borderColor="$borderStrong"
      bg="$bgSubdued"
      hoverStyle={{ bg: '$bgHover' }}
      pressStyle={{ bg: '$bgActive' }}
      onPress={onUpload}
    >
      <Icon name="PlusLargeOutline" size="$6" color="$icon" />
    </HomeScreenTile>
  )
}
