/*
 * Draws the welcome picture: a line grid, small icon tiles around a larger mark in the middle, and
 * a gradient over them that fades the edges into the page. Grid and tiles both measure from the
 * middle with cells of 40, the default of `GridItem`, so changing one size alone would move the
 * tiles off the lines.
 */
import { Icon, LinearGradient, Stack, type IconName } from '@components/index'
import { GridBackground } from './GridBackground'
import { GridItem } from './GridItem'

type Tile = { icon: IconName; gridX: number; gridY: number; scale?: number; blur?: boolean }

/**
 * A unit is two cells, or 80 px: `gridX: -1.5` centres a tile 120 px left of the middle, on a
 * line, while 1.75 gives 140, between two. The icon is also the React key, so each may appear
 * once.
 */
const tiles: Tile[] = [
  { icon: 'CoinsOutline', gridX: -1, gridY: -1 },
  { icon: 'ShieldKeyholeOutline', gridX: 1, gridY: -0.5 },
  { icon: 'SwapHorOutline', gridX: -1.5, gridY: 0.5, scale: 0.9 },
  { icon: 'KeyOutline', gridX: 0.5, gridY: 1 },
  { icon: 'GlobusOutline', gridX: 0.5, gridY: -1.75, scale: 0.8, blur: true },
  { icon: 'QrCodeOutline', gridX: -0.75, gridY: 1.75, scale: 0.8, blur: true },
]

/** What the wallet is about, around its mark. */
export const WelcomeArt = () => (
  // At 200% zoom it would push the words out of sight.
  <Stack aria-hidden flex={1} minHeight={200} mx={-20} overflow="hidden" $xs={{ display: 'none' }}>
    <GridBackground gridSize={40} lineColor="var(--neutral3)" />
    {tiles.map(({ icon, ...place }) => (
      <GridItem key={icon} {...place}>
        <Icon name={icon} size="$7" color="$iconSubdued" />
      </GridItem>
    ))}
    <GridItem gridX={0} gridY={0} scale={1.3}>
      <Stack
        flex={1}
        alignSelf="stretch"
        alignItems="center"
        justifyContent="center"
        borderRadius="$3"
        bg="$bgPrimary"
      >
        <Icon name="KelvraMarkIllus" size="$8" color="$textOnColor" />
      </Stack>
    </GridItem>
    <LinearGradient
      position="absolute"
      inset={0}
      pointerEvents="none"
      colors={['$bgApp', 'transparent', 'transparent', '$bgApp']}
    />
  </Stack>
)
