import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalSettingRoutes, type ModalSettingParamList } from '@shared/routes'
import { TabSettingsListItem } from '../rows/TabSettingsListItem'
import { useSettingsConfig } from '../sections/useSettingsConfig'
import { FoundRows } from './FoundRows'
import { SocialButtonGroup } from './SocialButtonGroup'

/** The sections, each of which opens as a page. */
export function SettingList() {
  const { formatMessage, formatList } = useIntl()
  const navigation = useAppNavigation<ModalSettingParamList>()
  const settingsConfig = useSettingsConfig()
  const [searchKey, setSearchKey] = useState('')
  return (
    <Page scrollEnabled>
      <Page.Header
        title={formatMessage({ id: ETranslations.global_settings })}
        headerSearchBarOptions={{
          placeholder: formatMessage({ id: ETranslations.settings_search }),
          searchBarInputValue: searchKey,
          onSearchTextChange: setSearchKey,
        }}
      />
      <Page.Body>
        {searchKey.trim() ? (
          <FoundRows searchKey={searchKey} settingsConfig={settingsConfig} />
        ) : (
          settingsConfig.length > 0 && (
            <>
              {settingsConfig.map(({ name, title, icon, rows }) => (
                <TabSettingsListItem
                  key={name}
                  title={title}
                  subtitle={formatList(
                    rows.map((row) => row.title),
                    { style: 'narrow' },
                  )}
                  icon={icon}
                  drillIn
                  onPress={() => navigation.push(EModalSettingRoutes.SettingListSubModal, { name, title })}
                />
              ))}
              <SocialButtonGroup />
            </>
          )
        )}
      </Page.Body>
    </Page>
  )
}
