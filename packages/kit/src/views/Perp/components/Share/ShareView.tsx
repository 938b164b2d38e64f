/*
 * Shows the share card as a rounded square preview. The outer box has the reduced size and hides
 * what overflows, because the card inside is still laid out at full size and merely drawn smaller.
 */
import { useWindowDimensions } from 'react-native'
import { Stack } from '@components/index'
import { CANVAS_CONFIG, type ShareCardProps } from './ShareCard'
import { ShareContentRenderer } from './ShareContentRenderer'

const SHARE_OF_WINDOW = 0.85
/** Wide windows show it in a panel. */
const LARGEST_SIDE = 340

/** The picture as it will be shared. */
export function ShareView(props: ShareCardProps) {
  const { width } = useWindowDimensions()
  // A window 390 wide gives 331.5 and a scale of about 0.307; from 400 on the side stays at 340, a
  // scale of about 0.315.
  const side = Math.min(width * SHARE_OF_WINDOW, LARGEST_SIDE)
  return (
    <Stack
      alignSelf="center"
      overflow="hidden"
      borderRadius="$4"
      borderWidth={1}
      borderColor="$borderSubdued"
      style={{ width: side, height: side }}
    >
      <ShareContentRenderer {...props} scale={side / CANVAS_CONFIG.size} />
    </Stack>
  )
}
