/*
 * Wraps a reload button in an animated view: a press reloads first and then starts a turn of half
 * a second, which is left out for those who want less motion.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Animated, Easing } from 'react-native'
import { IconButton, wantsLessMotion } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

/** Turns once with each press, so that a reload that changes nothing shows, too. */
export function RefreshButton({ onRefresh }: { onRefresh: () => void }) {
  // Held in state so that renders during a turn go on with the same value.
  const [turn] = useState(() => new Animated.Value(0))
  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] })
  const refresh = () => {
    onRefresh()
    if (wantsLessMotion()) return
    const motion = { toValue: 1, duration: 500, easing: Easing.inOut(Easing.quad), useNativeDriver: false }
    // Back at 0 the icon looks as it does at 360 degrees, and the next press has a full turn ahead
    // of it again.
    Animated.timing(turn, motion).start(() => turn.setValue(0))
  }
  return (
    <Animated.View style={{ transform: [{ rotate }] }}>
      <IconButton
        icon="RefreshCwOutline"
        variant="tertiary"
        size="medium"
        title={useIntl().formatMessage({ id: ETranslations.explore_reload })}
        testID="browser-bar-refresh"
        onPress={refresh}
      />
    </Animated.View>
  )
}
