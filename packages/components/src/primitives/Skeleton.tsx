/*
 * Draws shimmering placeholders for content that still loads. A skeleton takes its flag from the
 * nearest group through context; outside of a group it shows only if it has no children. While it
 * shows around children, they stay mounted but hidden, and so give the placeholder their size. The
 * text variants are skeletons of preset sizes from one factory.
 */
import { createContext, use, type ReactNode } from 'react'
import type { SizeToken } from '../style/sizeTokens'
import { createStack, type StackProps } from './createStack'
import { Stack } from './stacks'

/**
 * The last percentages make the gradient three times as wide as the box. At the box's own width,
 * moving the background by a percentage would change nothing.
 */
const shimmer =
  'linear-gradient(100deg,var(--neutral3) 40%,var(--neutral4) 50%,var(--neutral3) 60%) 0 0/300% 100%'

/**
 * The shimmer runs unless `--movement` says otherwise: an ancestor that sets it to `paused` halts
 * it.
 */
const Shimmer = createStack({
  name: 'Skeleton',
  base: `background:${shimmer};animation:kit-shimmer 1.8s linear infinite var(--movement,running);border-radius:8px;min-height:8px;`,
})

/** Missing outside of a group. */
const ShownContext = createContext<boolean | undefined>(undefined)

/** Holds the place of what still loads. Around children it shows until its group says that they are there. */
export function Skeleton({ children, ...props }: StackProps) {
  // `??` falls back only outside of a group, so a group's `false` counts: a skeleton without
  // children then draws nothing.
  const shown = use(ShownContext) ?? !children
  if (!shown) return children
  return (
    <Shimmer aria-hidden {...props}>
      {children ? <Stack visibility="hidden">{children}</Stack> : null}
    </Shimmer>
  )
}

/** One flag for all skeletons inside. */
function SkeletonGroup({ show, children }: { show: boolean; children: ReactNode }) {
  return <ShownContext value={show}>{children}</ShownContext>
}

/**
 * The caller's props come after the preset size and can replace it. The padding around it adds to
 * the height that the token gives.
 */
function createTextSkeleton({ name, width, height }: { name: string; width: number; height: SizeToken }) {
  function TextSkeleton(props: StackProps) {
    return (
      <Stack py="$1">
        <Skeleton width={width} height={height} {...props} />
      </Stack>
    )
  }
  TextSkeleton.displayName = `${name}Skeleton`
  return TextSkeleton
}

Skeleton.Group = SkeletonGroup
Skeleton.BodySm = createTextSkeleton({ name: 'BodySm', width: 64, height: '$2' })
Skeleton.BodyMd = createTextSkeleton({ name: 'BodyMd', width: 72, height: '$3' })
Skeleton.BodyLg = createTextSkeleton({ name: 'BodyLg', width: 82, height: '$4' })
Skeleton.HeadingXs = createTextSkeleton({ name: 'HeadingXs', width: 91, height: '$2' })
Skeleton.HeadingSm = createTextSkeleton({ name: 'HeadingSm', width: 77, height: '$3' })
Skeleton.HeadingMd = createTextSkeleton({ name: 'HeadingMd', width: 86, height: '$4' })
Skeleton.HeadingLg = createTextSkeleton({ name: 'HeadingLg', width: 96, height: '$4' })
Skeleton.HeadingXl = createTextSkeleton({ name: 'HeadingXl', width: 103, height: '$5' })
Skeleton.Heading2Xl = createTextSkeleton({ name: 'Heading2Xl', width: 123, height: '$6' })
Skeleton.Heading3Xl = createTextSkeleton({ name: 'Heading3Xl', width: 143, height: '$7' })
Skeleton.Heading4Xl = createTextSkeleton({ name: 'Heading4Xl', width: 163, height: '$8' })
Skeleton.Heading5Xl = createTextSkeleton({ name: 'Heading5Xl', width: 209, height: '$10' })

/**
 * The children aren't mounted while loading, so the placeholder can't take its size from them, and
 * their state begins anew after each load. A group around it whose flag is false hides the
 * placeholder too.
 */
export function SkeletonContainer({ isLoading, children, ...props }: StackProps & { isLoading: boolean }) {
  return isLoading ? <Skeleton {...props} /> : children
}
