import { EPageType } from '@components/index'
import { ModalNavigator } from './ModalNavigator'

/** The modal stacks again, for those that ask for the whole window. */
export const IOSFullScreenNavigator = () => <ModalNavigator pageType={EPageType.fullScreen} />
