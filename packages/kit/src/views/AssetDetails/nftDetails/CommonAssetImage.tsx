import { Stack } from '@components/index'
import { NftPicture } from '@kit/components/NftPicture/NftPicture'

/** All of the picture, whatever its form. */
export const CommonAssetImage = ({ src, name }: { src?: string; name: string }) => (
  <Stack alignSelf="center" width="100%" maxWidth={400}>
    <NftPicture src={src} aria-label={name} resizeMode="contain" borderRadius="$4" />
  </Stack>
)
