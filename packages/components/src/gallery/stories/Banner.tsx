/*
 * Shows Banner in the gallery with two slides fixed in the code. Two colours become pictures as
 * the module loads, and these go into records that reach Banner through Layout. The records differ
 * in hrefType, theme and rank, and rank 3 stands before rank 1, so the list comes unsorted by
 * rank.
 */
import { ASSETS_URL, SHOP_URL } from '@shared/constants/buildSettings'
import { Banner } from '../../carousel/Banner'
import { Skeleton } from '../../primitives/Skeleton'
import { Stack } from '../../primitives/stacks'
import { Layout } from '../Layout'
import { samplePicture } from '../samplePicture'

/**
 * The destructuring relies on map keeping order and length: two colours in, two pictures out. map
 * also passes the index as a second argument, which matters if samplePicture ever takes one.
 */
const [first, second] = ['#1f6f5c', '#1d5fa8'].map(samplePicture)

/** As a server lists them. */
const bannerTestData = [
  {
    src: first,
    imgUrl: first,
    hrefType: 'internal',
    href: `${ASSETS_URL}/banner.png`,
    rank: 3,
    takeEffect: { start: 1_609_914_358_330, end: 2_253_598_687_300, platform: [], deleted: false },
    useSystemBrowser: true,
    theme: 'light',
    bannerId: '8f9dcfef-1dad-4aff-bc10-f32a47a0aece',
  },
  {
    src: second,
    imgUrl: second,
    hrefType: 'external',
    href: SHOP_URL,
    rank: 1,
    takeEffect: { start: 1_717_948_800_000, end: 2_226_931_200_000, platform: [], deleted: false },
    useSystemBrowser: true,
    theme: 'dark',
    bannerId: 'fdee11d2-7eb9-4a2d-8dbb-fff46b5e0bc0',
  },
]

/**
 * Placeholder heights go with the Banner heights below: both start at 188, then 268 goes with 308
 * and 364 with 404. Change them together.
 */
const EmptyComponent = () => (
  <Stack p="$5">
    <Skeleton width="100%" height={188} $gtMd={{ height: 268 }} $gtLg={{ height: 364 }} />
  </Stack>
)

export default function BannerGallery() {
  return (
    <Layout
      componentName="Banner"
      getFilePath={() => 'packages/components/src/gallery/stories/Banner.tsx'}
      elements={[
        {
          title: 'Basic Banner',
          element: (
            <Banner
              isLoading={false}
              data={bannerTestData}
              height={188}
              $gtMd={{ height: 308 }}
              $gtLg={{ height: 404 }}
              onItemPress={() => undefined}
              emptyComponent={<EmptyComponent />}
            />
          ),
        },
      ]}
    />
  )
}
