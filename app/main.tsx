import { AppRegistry } from 'react-native'
import { FirstScreen } from './FirstScreen'

AppRegistry.registerComponent('main', () => FirstScreen)
AppRegistry.runApplication('main', { rootTag: document.getElementById('root') })
