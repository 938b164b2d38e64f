export { DemoRootApp as default } from '../navigatorDemo/DemoRootApp'
