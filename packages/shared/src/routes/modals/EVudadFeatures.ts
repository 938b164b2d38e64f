/** What the features page of the membership tells about. */
export enum EVudadFeatures {
  KelvraCloud = 'KelvraCloud',
  BulkCopyAddresses = 'BulkCopyAddresses',
  BulkRevoke = 'BulkRevoke',
  DeviceManagement = 'DeviceManagement',
  CloudTransfer = 'CloudTransfer',
  Notifications = 'Notifications',
  HistoryExport = 'HistoryExport',
}
