// The gallery shows the component kit to the people who build screens with it.
if (window.location.pathname.startsWith('/gallery')) {
  import('./gallery.web').then(({ showGallery }) => showGallery());
} else {
  import('expo-router/entry');
}
