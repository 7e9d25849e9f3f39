import { he } from '@/i18n/he';
import { FAVORITE_FOLDERS } from '@/store/enums';
import { Chip, Row, Stack, StateView } from '@/ui';
import { CardList } from './card-list';
import { LibraryProduct } from './library-product';
import type { FoodLibrary } from './use-food-library';
import type { FolderFilter, SavedFavorites } from './use-saved-foods';
import { WhenLoaded } from './when-loaded';

export function FavoriteList({ library }: { library: FoodLibrary }) {
  return (
    <WhenLoaded reading={library.favorites}>
      {(saved) => <FilteredFavorites library={library} saved={saved} />}
    </WhenLoaded>
  );
}

type FilteredFavoritesProps = { library: FoodLibrary; saved: SavedFavorites };

function FilteredFavorites({ library, saved }: FilteredFavoritesProps) {
  const { foodLibrary } = he;
  const { folderFilter, filterByFolder } = library;
  if (saved.favorites.length === 0) {
    return (
      <StateView
        state="empty"
        title={foodLibrary.emptyFavorites}
        actionLabel={foodLibrary.searchAction}
        onAction={() => library.openSegment('search')}
      />
    );
  }
  const folderOf = (code: string) => saved.folders[code] ?? 'general';
  const shown = saved.favorites.filter(
    ({ product }) => folderFilter === 'all' || folderOf(product.code) === folderFilter,
  );
  return (
    <Stack>
      <FavoriteFolderFilter value={folderFilter} onChange={filterByFolder} />
      {shown.length === 0 ? <StateView state="empty" title={foodLibrary.emptyFavorites} /> : null}
      <CardList key={folderFilter} rows={shown}>
        {({ id, product, defaultAmountG }) => (
          <LibraryProduct
            key={id}
            product={product}
            initialAmountG={defaultAmountG}
            folder={folderOf(product.code)}
            onFolder={(folder) => library.moveFavorite(product.code, folder)}
            library={library}
          />
        )}
      </CardList>
    </Stack>
  );
}

type FilterProps = { value: FolderFilter; onChange: (value: FolderFilter) => void };

function FavoriteFolderFilter({ value, onChange }: FilterProps) {
  const { favoriteFolders } = he.foodLibrary;
  return (
    <Row wrap>
      {(['all', ...FAVORITE_FOLDERS] as const).map((folder) => (
        <Chip
          key={folder}
          label={favoriteFolders[folder]}
          selected={folder === value}
          onPress={() => onChange(folder)}
        />
      ))}
    </Row>
  );
}
