import { useWindowDimensions } from 'react-native'
import { useIsModalPage, useMedia, useSafeAreaInsets, useTabBarHeight } from '@components/index'

const wideHeight = 450
const wideModalHeight = 640
/** What stands over and under the chart on a phone. */
const reserve = 278

/** Fills what a phone's page leaves; a wide one has room for more beneath. */
export function useHeight(): number {
  const { gtMd } = useMedia()
  const isModalPage = useIsModalPage()
  const { height } = useWindowDimensions()
  const { top } = useSafeAreaInsets()
  const tabBarHeight = useTabBarHeight()
  if (gtMd && !isModalPage) return wideHeight
  return (gtMd ? wideModalHeight : height) - top - tabBarHeight - reserve
}
