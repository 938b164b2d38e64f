import { Banner, Stack } from '@components/index'
import image1 from './image1.svg'
import image2 from './image2.svg'

const pictures = [
  { bannerId: 'image1', imgUrl: image1 },
  { bannerId: 'image2', imgUrl: image2 },
]

/** Pictures that come with the app. They lead nowhere, so nobody is sent to them. */
export const DashboardBanner = () => (
  <Stack inert width="100%" height={120} alignSelf="center" $gtSm={{ width: 360 }}>
    <Banner data={pictures} height={120} borderRadius="$4" showPaginationButton={false} />
  </Stack>
)
