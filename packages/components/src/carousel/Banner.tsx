import { useState, type ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { IconButton } from '../button/IconButton'
import { Image } from '../image/Image'
import type { ImageSource } from '../image/imageSource'
import type { StackProps } from '../primitives/createStack'
import { SizableText, type SizableTextProps } from '../primitives/SizableText'
import { Skeleton } from '../primitives/Skeleton'
import { Stack } from '../primitives/stacks'
import { CloseButton } from './CloseButton'
import { SlideDots } from './SlideDots'
import { Slides } from './Slides'
import { useSlides } from './useSlides'

export type BannerItem = {
  bannerId: string
  imgUrl?: ImageSource
  title?: string
  titleTextProps?: SizableTextProps
}

export type BannerProps<Item extends BannerItem> = Omit<StackProps, 'children'> & {
  data: readonly Item[]
  isLoading?: boolean
  onItemPress?: (item: Item) => void
  onBannerClose?: (bannerId: string) => void
  showCloseButton?: boolean
  /** Buttons that turn the slides, for wide windows. */
  showPaginationButton?: boolean
  itemTitleContainerStyle?: StackProps
  /** Stands where there is no banner. */
  emptyComponent?: ReactNode
}

const autoPlayMs = 5000

export function Banner<Item extends BannerItem>(props: BannerProps<Item>) {
  const {
    data,
    isLoading = false,
    onItemPress,
    onBannerClose,
    showCloseButton = false,
    showPaginationButton = true,
    itemTitleContainerStyle,
    emptyComponent,
    ...settings
  } = props
  const intl = useIntl()
  const [isHovering, setIsHovering] = useState(false)
  const { track, currentIndex, goTo } = useSlides({ count: data.length, autoPlayMs, loop: true })
  if (data.length === 0) return isLoading ? <Skeleton width="100%" {...settings} /> : emptyComponent

  const turnButton = (step: -1 | 1) => (
    <IconButton
      icon={step < 0 ? 'ChevronLeftOutline' : 'ChevronRightOutline'}
      title={intl.formatMessage({
        id: step < 0 ? ETranslations.global_previous_page : ETranslations.global_next_page,
      })}
      size="small"
      display="none"
      $gtMd={{ display: 'flex' }}
      position="absolute"
      top="calc(50% - 16px)"
      {...(step < 0 ? { left: '$3' } : { right: '$3' })}
      disabled={!data[currentIndex + step]}
      onPress={() => goTo(currentIndex + step)}
    />
  )
  return (
    <Stack
      width="100%"
      overflow="hidden"
      {...settings}
      onMouseEnter={() => setIsHovering(true)}
      onMouseLeave={() => setIsHovering(false)}
      onFocus={() => setIsHovering(true)}
      onBlur={() => setIsHovering(false)}
    >
      <Slides
        ref={track}
        flex={1}
        data={data}
        renderItem={({ item }) => (
          <Stack role="link" flex={1} aria-label={item.title} onPress={() => onItemPress?.(item)}>
            <Image source={item.imgUrl} width="100%" height="100%" />
            {item.title && (
              <Stack position="absolute" bottom={0} left={0} right={0} p="$5" {...itemTitleContainerStyle}>
                <SizableText size="$headingLg" {...item.titleTextProps}>
                  {item.title}
                </SizableText>
              </Stack>
            )}
          </Stack>
        )}
      />
      <SlideDots
        count={data.length}
        currentIndex={currentIndex}
        onSelect={goTo}
        position="absolute"
        bottom="$1"
        left={0}
        right={0}
        dotStyle={{ bg: 'rgba(255, 255, 255, 0.5)' }}
        activeDotStyle={{ bg: '#ffffff' }}
      />
      {showPaginationButton && data.length > 1 && (
        <>
          {turnButton(-1)}
          {turnButton(1)}
        </>
      )}
      {showCloseButton && (
        <CloseButton
          isHovering={isHovering}
          onPress={() => onBannerClose?.(data[currentIndex]?.bannerId ?? '')}
        />
      )}
    </Stack>
  )
}
