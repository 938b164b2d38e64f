/*
 * Draws one picture as a radio button within its section, or a wallet icon where the picture has
 * no uri. It keeps no state: the parent says whether it is selected, and a press only reports the
 * item.
 */
import { useIntl } from 'react-intl'
import { Icon, IconButton, Image } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { HomeScreenPicture } from './HomeScreenPicture'
import { HomeScreenTile } from './HomeScreenTile'
import type { AspectRatioInfo } from './useAspectRatioInfo'

export function HomeScreenImageItem({
  aspectRatioInfo,
  label,
  isLoading,
  isSelected,
  item,
  onItemSelected,
  onDelete,
}: {
  aspectRatioInfo: AspectRatioInfo
  /**
   * Names the radio button for screen readers, as the tile has no text of its own.
   */
  label: string
  /** While the device takes a picture, no other one can be chosen. */
  isLoading: boolean
  isSelected: boolean
  item: HomeScreenPicture
  onItemSelected: (item: HomeScreenPicture) => void
  /**
   * Without it there is no delete button. With it, the button lies over the corner of the selected
   * picture only, so a picture has to be chosen before it can be deleted.
   */
  onDelete?: (item: HomeScreenPicture) => void
}) {
  const { formatMessage } = useIntl()
  return (
    <HomeScreenTile
      aspectRatioInfo={aspectRatioInfo}
      role="radio"
      aria-checked={isSelected}
      aria-label={label}
      disabled={isLoading}
      bg="$bgStrong"
      borderWidth={isSelected ? 3 : 1}
      borderColor={isSelected ? '$bgPrimary' : '$borderSubdued'}
      onPress={() => onItemSelected(item)}
      corner={
        isSelected &&
        onDelete && (
          <IconButton
            position="absolute"
            top="$2.5"
            right="$2.5"
            size="small"
            icon="DeleteOutline"
            title={formatMessage({ id: ETranslations.home_screen_remove })}
            disabled={isLoading}
            onPress={() => onDelete(item)}
          />
        )
      }
    >
      {item.uri ? (
        <Image width="100%" height="100%" source={{ uri: item.uri }} />
      ) : (
        <Icon name="WalletOutline" size="$6" color="$iconSubdued" />
      )}
    </HomeScreenTile>
  )
}
