/*
 * Provides the application's notifications on the phone through expo-notifications. Every
 * operation goes through `load`, which imports the library on first use and shares it as one
 * promise; helpers then translate between the application's types and those of the library.
 * Loading also installs the foreground handler, so it stands before an operation continues. If the
 * import fails, `isAvailable` resolves to false and the operations that return a promise reject,
 * while listening and registering a background task only log it.
 */
import { defineTask } from '../background-tasks/define-task';
import { logFailure } from '../log-failure';
import { foregroundPresentation } from './foreground-presentation';
import { readAnswer, readData } from './read-answer';
import { importances, toBehavior, toChannel, toContent, toTrigger } from './to-expo';
import type { Importance, Notifications } from './types';

type Library = typeof import('expo-notifications');

/**
 * Kept after a failure too, so the import is not tried again and `isAvailable` goes on answering
 * false.
 */
let loading: Promise<Library> | undefined;

/** Without a handler, no notification is shown while the application is in the foreground. */
function ensureNotificationHandler(library: Library) {
  library.setNotificationHandler({
    handleNotification: async ({ request }) =>
      toBehavior(library, foregroundPresentation(request.identifier)),
  });
}

function load(): Promise<Library> {
  if (loading) return loading;
  // Assigned before anything is awaited, so that callers arriving together share one import and
  // one handler.
  loading = import('expo-notifications').then((library) => {
    ensureNotificationHandler(library);
    return library;
  });
  // A side branch that logs the failure once. The promise returned below still rejects for its
  // callers.
  loading.catch(logFailure('loading expo-notifications'));
  return loading;
}

export const notifications: Notifications = {
  isAvailable: () =>
    load().then(
      () => true,
      () => false,
    ),
  async readPermission() {
    const { granted, canAskAgain } = await (await load()).getPermissionsAsync();
    // If the library does not say, asking again is taken to be possible.
    return { granted, canAskAgain: canAskAgain ?? true };
  },
  async requestPermission() {
    const { granted, canAskAgain } = await (await load()).requestPermissionsAsync();
    return { granted, canAskAgain: canAskAgain ?? true };
  },

  async setChannel(channel) {
    const library = await load();
    await library.setNotificationChannelAsync(channel.id, toChannel(library, channel));
  },
  async getChannel(id) {
    const library = await load();
    const channel = await library.getNotificationChannelAsync(id);
    if (!channel) return null;
    const names = Object.entries(importances(library)) as [Importance, number][];
    // The library reports a number, so the name is searched for by its value. A number that
    // matches no name is read as 'default'.
    const [importance] = names.find(([, value]) => value === channel.importance) ?? ['default'];
    return { id, importance, sound: channel.sound };
  },
  async setCategory(id, buttons) {
    const actions = buttons.map((button) => ({
      identifier: button.id,
      buttonTitle: button.title,
      options: { opensAppToForeground: button.opensApp },
    }));
    await (await load()).setNotificationCategoryAsync(id, actions);
  },

  async schedule(request) {
    const library = await load();
    await library.scheduleNotificationAsync({
      identifier: request.id,
      content: toContent(request.content),
      trigger: toTrigger(library, request),
    });
  },
  async scheduled() {
    const entries = await (await load()).getAllScheduledNotificationsAsync();
    return entries.map(({ identifier, content }) => ({ id: identifier, data: readData(content) }));
  },
  async presented() {
    const entries = await (await load()).getPresentedNotificationsAsync();
    return entries.map(({ date, request }) => ({
      id: request.identifier,
      data: readData(request.content),
      deliveredAt: date ?? null,
    }));
  },
  cancel: async (id) => (await load()).cancelScheduledNotificationAsync(id),
  dismiss: async (id) => (await load()).dismissNotificationAsync(id),

  onAnswer(listener) {
    let stopped = false;
    let stop: (() => void) | undefined;
    load()
      .then((library) => {
        // The unsubscriber may run while the library is still loading. There is nothing to remove
        // then, and without this check the listener would be added afterwards and stay.
        if (stopped) return;
        const subscription = library.addNotificationResponseReceivedListener((response) => {
          const answer = readAnswer(response, library.DEFAULT_ACTION_IDENTIFIER);
          if (answer) listener(answer);
        });
        stop = () => subscription.remove();
      })
      .catch(logFailure('listening for notification responses'));
    return () => {
      stopped = true;
      stop?.();
    };
  },
  async lastAnswer() {
    const library = await load();
    const response = library.getLastNotificationResponse();
    return readAnswer(response, library.DEFAULT_ACTION_IDENTIFIER);
  },
  clearLastAnswer: async () => (await load()).clearLastNotificationResponse(),

  answerInBackground(taskName, handle) {
    // Defined at once, while registering waits for the library, so the task has its handler by the
    // time it is registered. The handler awaits `load` itself.
    defineTask(taskName, async (data) => {
      const answer = readAnswer(data, (await load()).DEFAULT_ACTION_IDENTIFIER);
      if (answer) await handle(answer);
    });
    load()
      .then((library) => library.registerTaskAsync(taskName))
      .catch(logFailure(`registering the task ${taskName}`));
  },
};
