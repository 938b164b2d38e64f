// The order of these steps is fixed: each prepares what the next ones use.
import { isLetIn } from './start/isLetIn'
import './start/loadReact'
import './start/prepareRuntime'
import { AppRegistry, I18nManager } from 'react-native'
import { NewBrowser } from './NewBrowser'
import { RootComponent } from './RootComponent'
import { initSentry } from './start/initSentry'
import { markWillMount } from './start/markWillMount'
import { silenceWarnings } from './start/silenceWarnings'

silenceWarnings()
initSentry()
// Where a module itself waits, WebKit can go round for ever in loading those that come later.
void isLetIn.then((hasKey) => {
  I18nManager.allowRTL(true)
  markWillMount()
  AppRegistry.registerComponent('main', () => (hasKey ? RootComponent : NewBrowser))
  AppRegistry.runApplication('main', { rootTag: document.getElementById('root') })
})
