import { ListView } from '../list/ListView'
import { SectionList } from '../list/SectionList'
import { Tab } from './Tab'
import { TabBar } from './TabBar'
import { TabBarItem } from './TabBarItem'
import { TabScrollView } from './TabScrollView'
import { TabsContainer } from './TabsContainer'

/** Lists and scroll views within tabs scroll with the tabs' header. */
export const Tabs = {
  Container: TabsContainer,
  Tab,
  TabBar,
  TabBarItem,
  FlatList: ListView,
  SectionList,
  ScrollView: TabScrollView,
}
