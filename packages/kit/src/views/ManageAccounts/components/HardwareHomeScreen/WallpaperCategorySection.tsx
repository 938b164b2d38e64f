/*
 * Lays out one titled category of pictures as a radio group, with an upload tile in front where
 * uploads are possible. It starts collapsed, and the button that expands it appears only when
 * there are more pictures than fit. The selection comes from the parent, while the expansion is
 * this section's own state.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { IconButton, SizableText, XStack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { HomeScreenImageItem } from './HomeScreenImageItem'
import type { HomeScreenCategory, HomeScreenPicture } from './HomeScreenPicture'
import { UploadButton } from './UploadButton'
import { getCountByFlexBasis, type AspectRatioInfo } from './useAspectRatioInfo'

type WallpaperCategorySectionProps = {
  category: HomeScreenCategory
  selectedItem?: HomeScreenPicture
  onItemSelected: (item: HomeScreenPicture) => void
  isLoading: boolean
  aspectRatioInfo: AspectRatioInfo
  onUpload?: () => void
  onDelete?: (item: HomeScreenPicture) => void
}

/** The first rows of a category, or all of it. */
export function WallpaperCategorySection(props: WallpaperCategorySectionProps) {
  // What remains in item is onItemSelected, isLoading and onDelete, which go to each picture tile
  // as they are. A prop taken out here has to be passed on by hand.
  const { category, selectedItem, onUpload, aspectRatioInfo, ...item } = props
  const { title, data, canUpload } = category
  const { formatMessage } = useIntl()
  const [isExpanded, setIsExpanded] = useState(false)
  // The upload tile takes one of the places, so that the collapsed rows come out full. At 25%
  // there are 8 places, two rows of four, which leaves 7 pictures beside the upload tile. At
  // 33.33333% there are 9 places, which leaves 8.
  const count = getCountByFlexBasis(aspectRatioInfo.flexBasis) - (onUpload ? 1 : 0)
  return (
    <YStack gap="$2">
      <XStack alignItems="center" justifyContent="space-between" minHeight={36}>
        <SizableText role="heading" aria-level={2} size="$headingMd">
          {title}
        </SizableText>
        {data.length > count && (
          <IconButton
            variant="tertiary"
            icon={isExpanded ? 'ChevronTopSmallOutline' : 'ChevronDownSmallOutline'}
            title={formatMessage({
              id: isExpanded ? ETranslations.home_screen_fewer : ETranslations.home_screen_all,
            })}
            aria-expanded={isExpanded}
            onPress={() => setIsExpanded(!isExpanded)}
          />
        )}
      </XStack>
      <XStack role="radiogroup" aria-label={title} flexWrap="wrap" mx="$-1">
        <UploadButton canUpload={canUpload} onUpload={onUpload} aspectRatioInfo={aspectRatioInfo} />
        {(isExpanded ? data : data.slice(0, count)).map((picture, index) => (
          <HomeScreenImageItem
            key={picture.id}
            {...item}
            aspectRatioInfo={aspectRatioInfo}
            label={formatMessage({ id: ETranslations.home_screen_picture }, { number: index + 1 })}
            isSelected={selectedItem?.id === picture.id}
            item={picture}
          />
        ))}
      </XStack>
    </YStack>
  )
}
