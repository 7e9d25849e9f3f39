export const sync = {
  title: '',
  uploadsTitle: '',
  uploadsBody: '',
  staysTitle: '',
  staysBody: '',
  lastSyncAt: '',
  never: '',
  pendingDays: '',
  offlineNote: '',
  failed: '',
};
