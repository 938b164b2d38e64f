/*
 * Starts the device's window. The holder is opened once, outside the component, so that drawing
 * again opens no second one; the window gets the promise itself.
 */
import { createChannelAir } from '@platform/common/simulatedAir'
import { AppRegistry } from 'react-native'
import { createDeviceHolder } from './createDeviceHolder'
import { DeviceWindow } from './DeviceWindow'

const air = createChannelAir()
const opening = createDeviceHolder({ air, storage: localStorage })

AppRegistry.registerComponent('device', () => () => <DeviceWindow air={air} opening={opening} />)
AppRegistry.runApplication('device', { rootTag: document.getElementById('root') })
