import { Carousel, Skeleton, Stack } from '@components/index'
import type { EarnBanner } from '@shared/types/earn'
import { BannerItemV2 } from './BannerItemV2'

type BannerV2Props = {
  /** Missing while nobody knows. */
  data: readonly EarnBanner[] | null | undefined
  onBannerPress: (banner: EarnBanner) => unknown
}

const width = 440

export function BannerV2({ data, onBannerPress }: BannerV2Props) {
  if (data === undefined) {
    return <Skeleton height={130} width="100%" $gtMd={{ width }} borderRadius="$4" />
  }
  if (!data?.length) return null
  return (
    <Stack height={130}>
      <Carousel
        data={data}
        renderItem={({ item }) => <BannerItemV2 item={item} onPress={onBannerPress} />}
        maxPageWidth={width}
        containerStyle={{ alignSelf: 'flex-start' }}
        pagerProps={{ height: 88 }}
        autoPlayInterval={3000}
        loop
        showPagination
      />
    </Stack>
  )
}
