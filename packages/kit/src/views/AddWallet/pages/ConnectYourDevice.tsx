export { ConnectYourDevicePage as default } from '../components/ConnectYourDevice/ConnectYourDevicePage'
