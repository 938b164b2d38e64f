/*
 * Small pieces placed inside a picture, which draw themselves or nothing depending on the state in
 * its context. The fallback and the skeleton compare with false, so they also show where the
 * context is empty.
 */
import { use } from 'react'
import type { StackProps } from '../primitives/createStack'
import { Skeleton } from '../primitives/Skeleton'
import { Stack } from '../primitives/stacks'
import { ImageContext } from './ImageContext'
import { useVisible } from './useVisible'

const Filling = (props: StackProps) => (
  <Stack width="100%" height="100%" alignItems="center" justifyContent="center" bg="$bgApp" {...props} />
)

/** Stands in for a picture that can't be shown. */
export const ImageFallback = (props: StackProps) =>
  use(ImageContext).failed === false ? null : <Filling {...props} />

export const ImageSkeleton = (props: StackProps) =>
  use(ImageContext).loading === false ? null : (
    <Filling {...props}>
      <Skeleton width="100%" height="100%" />
    </Filling>
  )

/** Covers the picture while it loads. */
export function ImageLoading({ delayMs = 0, ...props }: StackProps & { delayMs?: number }) {
  // The delay counts from the mounting of this part, not from each load.
  const isVisible = useVisible(delayMs)
  return use(ImageContext).loading && isVisible ? <Filling position="absolute" inset={0} {...props} /> : null
}
