// The order of these steps is fixed: each prepares what the next ones use.
import './start/prepareRuntime'
import { platform } from '@platform/index'
import { AppRegistry, I18nManager } from 'react-native'
import { NewBrowser } from './NewBrowser'
import { RootComponent } from './RootComponent'
import { initSentry } from './start/initSentry'
import { markWillMount } from './start/markWillMount'
import { removeStrangeWorkers } from './start/removeStrangeWorkers'
import { silenceWarnings } from './start/silenceWarnings'

silenceWarnings()
initSentry()
await removeStrangeWorkers()
const isLetIn = await platform.requests.isLetIn()
I18nManager.allowRTL(true)
markWillMount()
AppRegistry.registerComponent('main', () => (isLetIn ? RootComponent : NewBrowser))
AppRegistry.runApplication('main', { rootTag: document.getElementById('root') })
