/*
 * Centres the platform's activity indicator in a box that takes the stack settings.
 */
import { ActivityIndicator } from 'react-native'
import { readColorToken } from '../style/colorTokens'
import type { ColorValue } from '../style/settings'
import type { StackProps } from './createStack'
import { Stack } from './stacks'

export type SpinnerProps = Omit<StackProps, 'children'> & { size?: 'small' | 'large'; color?: ColorValue }

export function Spinner({ size = 'small', color = '$icon', ...props }: SpinnerProps) {
  // A colour token is resolved before it reaches the indicator; a colour for which the lookup
  // gives nothing is passed on as it is.
  return (
    <Stack alignItems="center" justifyContent="center" {...props}>
      <ActivityIndicator size={size} color={readColorToken(color) ?? color} />
    </Stack>
  )
}
