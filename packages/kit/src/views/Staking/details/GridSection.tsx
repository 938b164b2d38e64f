import { Divider, XStack, YStack } from '@components/index'
import type { EarnGrid } from '@shared/types/earnDetails'
import { EarnText } from '../components/EarnText'
import { GridItem } from './GridItem'

/** Facts about a product side by side, under one heading. */
export const GridSection = ({ data, isOwn }: { data: EarnGrid | undefined; isOwn?: boolean }) =>
  data && (
    <>
      {data.items.length > 0 && (
        <YStack>
          <EarnText text={data.title} role="heading" aria-level={2} size="$headingLg" />
          <XStack flexWrap="wrap">
            {data.items.map((item) => (
              <GridItem key={item.title.text} {...item} isOwn={isOwn} />
            ))}
          </XStack>
        </YStack>
      )}
      <Divider />
    </>
  )
