import { useIsWebHorizontalLayout } from '@components/index'
import { PerpTickerBarDesktop } from './PerpTickerBarDesktop'
import { PerpTickerBarMobile } from './PerpTickerBarMobile'

/** On phones, always the one for phones: some are wide when they are turned. */
export const PerpTickerBar = () =>
  useIsWebHorizontalLayout() ? <PerpTickerBarDesktop /> : <PerpTickerBarMobile />
