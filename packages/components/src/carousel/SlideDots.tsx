import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { canHover } from '../hooks/canHover'
import type { StackProps } from '../primitives/createStack'
import { XStack } from '../primitives/stacks'
import { PaginationItem } from './PaginationItem'

type SlideDotsProps = Omit<StackProps, 'children'> & {
  count: number
  currentIndex: number
  onSelect: (index: number) => void
  dotStyle?: StackProps
  activeDotStyle?: StackProps
}

/** Dots this close to each other are for a mouse to press; fingers swipe the slides. */
export function SlideDots(props: SlideDotsProps) {
  const {
    count,
    currentIndex,
    onSelect,
    dotStyle,
    activeDotStyle = { bg: '$bgPrimary' },
    ...settings
  } = props
  const intl = useIntl()
  if (count < 2) return null
  const canPress = canHover()
  return (
    <XStack justifyContent="center" {...settings}>
      {Array.from({ length: count }, (_, index) => (
        <PaginationItem
          key={index}
          aria-label={intl.formatMessage({ id: ETranslations.global_page_number }, { page: index + 1 })}
          dotStyle={dotStyle}
          activeDotStyle={index === currentIndex ? activeDotStyle : undefined}
          onPress={canPress ? () => onSelect(index) : undefined}
        />
      ))}
    </XStack>
  )
}
