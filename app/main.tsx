// The order of these steps is fixed: each prepares what the next ones use.
import './start/prepareRuntime'
import { AppRegistry, I18nManager } from 'react-native'
import { RootComponent } from './RootComponent'
import { initSentry } from './start/initSentry'
import { markWillMount } from './start/markWillMount'
import { silenceWarnings } from './start/silenceWarnings'

silenceWarnings()
initSentry()
I18nManager.allowRTL(true)
markWillMount()
AppRegistry.registerComponent('main', () => RootComponent)
AppRegistry.runApplication('main', { rootTag: document.getElementById('root') })
