/*
 * Prints, after the given name, whether the route it is drawn in has focus.
 */
import { SizableText } from '@components/index'
import { useRouteIsFocused } from '@kit/hooks/useRouteIsFocused'

export const NavigationFocusTools = ({ componentName }: { componentName: string }) => (
  <SizableText>{`${componentName} isFocused: ${useRouteIsFocused()}`}</SizableText>
)
