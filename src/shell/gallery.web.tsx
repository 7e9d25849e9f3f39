import { createRoot } from 'react-dom/client';
import { Gallery } from '@/ui/gallery';

export function showGallery() {
  const root = document.getElementById('root');
  if (root) createRoot(root).render(<Gallery />);
}
