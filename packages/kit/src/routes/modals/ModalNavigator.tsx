/*
 * Renders the stacks of modalRouter; the optional pageType lets IOSFullScreenNavigator show the
 * same stacks full screen.
 */
import { RootModalNavigator, type EPageType } from '@components/index'
import { modalRouter } from './modalRouter'

export const ModalNavigator = ({ pageType }: { pageType?: EPageType }) => (
  <RootModalNavigator config={modalRouter} pageType={pageType} />
)
